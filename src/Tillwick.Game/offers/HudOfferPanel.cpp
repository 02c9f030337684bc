#include "Tillwick.Game/offers/HudOfferPanel.h"

#include "Kiln/objects/Class.h"
#include "Kiln/streams/CombineLatest.h"
#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Core/log/NonFatalException.h"
#include "Tillwick.Game/events/shop/EventOfferRunner.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/offers/BundleOfferMenu.h"
#include "Tillwick.Game/offers/PromotionSlotArbiter.h"
#include "Tillwick.Game/save/PlayerData.h"

#include <algorithm>
#include <utility>

namespace Quorvel::Tillwick {

static const Kiln::Listed<HudOfferPanel> listed;

void HudOfferPanel::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<HudOfferPanel>(info)
        .Field("RecurringOffer", &HudOfferPanel::_recurringOffer)
        .Field("ChainOffer", &HudOfferPanel::_chainOffer)
        .Field("GemOffer", &HudOfferPanel::_gemOffer)
        .Field("EventOfferPrefab", &HudOfferPanel::_eventOfferPrefab)
        .Field("SlotSpacing", &HudOfferPanel::_slotSpacing);
}

void HudOfferPanel::Init(const GameService& game, const BundleOfferMenu& bundles,
                         IChainOfferVisibility* chainVisibility, IGemOfferVisibility* gemVisibility,
                         const EventOfferRunner* eventOffers, const GameInstantiator& instantiator) {
    _game = &game;
    _bundles = &bundles;
    _chainVisibility = chainVisibility;
    _gemVisibility = gemVisibility;
    _eventOffers = eventOffers;
    _instantiator = &instantiator;
}

void HudOfferPanel::OnStart() {
    for (const auto& view : {_chainOffer, _gemOffer, _recurringOffer})
        SetVisible(view, false);
    if (_eventOffers)
        Add(_eventOffers->PromotedRunner.Subscribe([this](const auto& offer) { UpdateEventOffer(offer); }));
    if (!_game->IsMainLocation()) return;
    BindPromotionSlot();
    Add(Kiln::CombineLatest(_bundles->ShowOfferButton, _game->Player.CurrentOfferBundleID,
                            [](bool shown, const std::string& bundle) { return shown ? bundle : ""; })
            .Distinct()
            .Subscribe([this](const std::string& bundle) { UpdateRecurringOffer(bundle); }));
}

// The campaigns' shared place

void HudOfferPanel::BindPromotionSlot() {
    const auto shows = [](const IPromotedOffer* offer) {
        return offer ? offer->IsShowable() : Kiln::Property<bool>(false);
    };
    const auto begins = [](const IPromotedOffer* offer) {
        return offer ? offer->CampaignStartUtc() : Kiln::Property<Start>(std::nullopt);
    };
    Add(Kiln::CombineLatest(shows(_chainVisibility), begins(_chainVisibility), shows(_gemVisibility),
                            begins(_gemVisibility),
                            [this](bool chain, const Start& chainStart, bool gem, const Start& gemStart) {
                                return SlotOwners(chain, chainStart, gem, gemStart);
                            })
            .Distinct()
            .Subscribe([this](const SlotOwner& owner) { OnPromotionSlotChanged(owner); }));
}

HudOfferPanel::SlotOwner HudOfferPanel::SlotOwners(bool chain, const Start& chainStart, bool gem,
                                                   const Start& gemStart) {
    const bool isGems = PromotionSlotArbiter::GemOwnsSlot(chain, chainStart, gem, gemStart);
    if (!isGems || _gemOffer) return {chain && !isGems, isGems};
    if (!std::exchange(_unwiredGemReported, true))
        Debug::LogError(
            "[GemOffer] HudOfferPanel.GemOffer is not wired; the promotion slot stays with Chain");
    return {chain, false};
}

// Hides before it shows, so that the two never stand there together.
void HudOfferPanel::OnPromotionSlotChanged(const SlotOwner& owner) {
    for (const bool visible : {false, true}) {
        if (owner.chain == visible) SetSlotVisible(_chainOffer, visible, "[ChainOffer]");
        if (owner.gem == visible) SetSlotVisible(_gemOffer, visible, "[GemOffer]");
    }
}

void HudOfferPanel::SetSlotVisible(const Kiln::Ref<Kiln::SceneObject>& view, bool visible, const char* tag) {
    try {
        SetVisible(view, visible);
    } catch (const std::exception& error) {
        Debug::LogException(NonFatalException(
            Kiln::Format("{0} HUD promotion slot visibility {1} failed: {2}", tag, visible, error.what())));
    }
}

// A new bundle comes as a new icon.
void HudOfferPanel::UpdateRecurringOffer(const std::string& bundleId) {
    SetVisible(_recurringOffer, false);
    if (!bundleId.empty()) SetVisible(_recurringOffer, true);
}

void HudOfferPanel::UpdateEventOffer(const std::shared_ptr<EventShopItemRunner>& offer) {
    if (_eventOffer) {
        SetVisible(_eventOffer, false);
        _eventOffer->Destroy();
    }
    if (!offer) return;
    _eventOffer = _instantiator->InstantiateWithObjectContext(_eventOfferPrefab, offer);
    _eventOffer->SetParent(&Object(), false);
    SetVisible(_eventOffer, true);
}

// The column

void HudOfferPanel::SetVisible(const Kiln::Ref<Kiln::SceneObject>& view, bool visible) {
    if (!view) return;
    const auto there = std::ranges::find(_visibleOffers, view);
    if (visible == (there != _visibleOffers.end())) {
        if (!visible) view->SetActive(false);
        return;
    }
    if (visible) {
        const auto isBehind = [&](const auto& other) { return RankOf(*other) > RankOf(*view); };
        _visibleOffers.insert(std::ranges::find_if(_visibleOffers, isBehind), view);
    } else {
        view->SetActive(false);
        _visibleOffers.erase(there);
    }
    RefreshLayout();
}

int HudOfferPanel::RankOf(const Kiln::SceneObject& view) const {
    return &view == _recurringOffer.Get() ? 1 : 0;
}

void HudOfferPanel::RefreshLayout() {
    for (std::size_t i = 0; i < _visibleOffers.size(); ++i) {
        auto& view = *_visibleOffers[i];
        view.SetActive(i < 2);
        auto anchors = view.transform.Anchors();
        anchors.min = anchors.max = anchors.pivot = {1, 1};
        anchors.position = {0, -_slotSpacing * static_cast<float>(i)};
        view.transform.SetAnchors(anchors);
    }
}

} // namespace Quorvel::Tillwick
