/*
 * Keeps a column of offer icons, and lets live values add and remove them. OnStart hides the fixed
 * icons, then subscribes to the event's offer if there is one, and on the main farm to the
 * promotion slot and the bundle. Changes go through SetVisible, which keeps _visibleOffers sorted
 * by rank; RefreshLayout then places the icons and decides which are active. An icon in that list
 * is therefore inactive while two others stand above it.
 */
#include "Tillwick.Game/offers/HudOfferPanel.h"

#include "Kiln/objects/Class.h"
#include "Kiln/streams/CombineLatest.h"
#include "Tillwick.Core/Streams.h"
#include "Tillwick.Core/log/NonFatalException.h"
#include "Tillwick.Game/events/shop/EventOfferRunner.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/offers/bundles/BundleOfferMenu.h"
#include "Tillwick.Game/save/PlayerData.h"

#include <algorithm>

namespace Quorvel::Tillwick {

static const Kiln::Listed<HudOfferPanel> listed;

void HudOfferPanel::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<HudOfferPanel>(info)
        .Field("RecurringOffer", &HudOfferPanel::_recurringOffer)
        .Field("ChainOffer", &HudOfferPanel::_chainOffer)
        .Field("GemOffer", &HudOfferPanel::_gemOffer)
        .Field("NoAdsOffer", &HudOfferPanel::_noAdsOffer)
        .Field("EventOfferPrefab", &HudOfferPanel::_eventOfferPrefab)
        .Field("SlotSpacing", &HudOfferPanel::_slotSpacing)
        .Operation("ShowNoAds", &HudOfferPanel::ShowNoAds);
}

void HudOfferPanel::OnStart() {
    for (const auto& view : {_chainOffer, _gemOffer, _recurringOffer, _noAdsOffer})
        SetVisible(view, false);
    if (_eventOffers)
        Add(_eventOffers->PromotedRunner.Subscribe([this](const auto& offer) { UpdateEventOffer(offer); }));
    if (!_game->IsMainLocation()) return;
    Add(OwnerInSight().Subscribe([this](PromotionSlot::Owner owner) { OnPromotionSlotChanged(owner); }));
    // Distinct drops repeats, so the icon isn't hidden and shown again while the bundle stays the
    // same.
    Add(Kiln::CombineLatest(_bundles->ShowOfferButton, _game->Player.CurrentOfferBundleID,
                            [](bool shown, const std::string& bundle) { return shown ? bundle : ""; })
            .Distinct()
            .Subscribe([this](const std::string& bundle) { UpdateRecurringOffer(bundle); }));
}

Kiln::Stream<PromotionSlot::Owner> HudOfferPanel::OwnerInSight() {
    using enum PromotionSlot::Owner;
    if (_gemOffer) return _promotionSlot->CurrentOwner;
    // The slot can still go to Gem here. This logs the first time it does, and the chain icon
    // follows IsChainShowable instead of the slot's owner.
    Add(_promotionSlot->IsOwnedBy(Gem).First(RXExt::IsTrue).Subscribe([](bool) {
        Debug::LogError(
            "[GemOffer] HudOfferPanel.GemOffer is not wired; the promotion slot stays with Chain");
    }));
    return _promotionSlot->IsChainShowable.Map([](bool isShowable) { return isShowable ? Chain : Nobody; });
}

// Hides one icon before showing the other, so that they are never visible together.
void HudOfferPanel::OnPromotionSlotChanged(PromotionSlot::Owner owner) {
    const bool isChains = owner == PromotionSlot::Owner::Chain;
    const bool isGems = owner == PromotionSlot::Owner::Gem;
    if (!isChains) SetSlotVisible(_chainOffer, false, "[ChainOffer]");
    if (!isGems) SetSlotVisible(_gemOffer, false, "[GemOffer]");
    if (isChains) SetSlotVisible(_chainOffer, true, "[ChainOffer]");
    if (isGems) SetSlotVisible(_gemOffer, true, "[GemOffer]");
}

void HudOfferPanel::SetSlotVisible(const Kiln::Ref<Kiln::SceneObject>& view, bool visible, const char* tag) {
    try {
        // An error stops here, so OnPromotionSlotChanged still goes on to the other icon.
        SetVisible(view, visible);
    } catch (const std::exception& error) {
        const auto message = Debug::FormatMessage("{0} HUD promotion slot visibility {1} failed: {2}", tag,
                                                  visible, error.what());
        Debug::LogException(NonFatalException(message, std::current_exception()));
    }
}

// Hides the icon first, so that it appears again for a new bundle.
void HudOfferPanel::UpdateRecurringOffer(const std::string& bundleId) {
    SetVisible(_recurringOffer, false);
    if (!bundleId.empty()) SetVisible(_recurringOffer, true);
}

void HudOfferPanel::UpdateEventOffer(const std::shared_ptr<EventShopItemRunner>& offer) {
    if (_eventOffer) {
        // The icon leaves the column before it is destroyed, or RefreshLayout would go on using
        // it.
        SetVisible(_eventOffer, false);
        _eventOffer->Destroy();
    }
    if (!offer) return;
    _eventOffer = _instantiator->InstantiateWithObjectContext(_eventOfferPrefab, offer, &Object());
    SetVisible(_eventOffer, true);
}

// The column

void HudOfferPanel::SetVisible(const Kiln::Ref<Kiln::SceneObject>& view, bool visible) {
    if (!view) return;
    // Hiding takes effect at once, even for an icon that isn't in the column, as in OnStart.
    // Showing is left to RefreshLayout, since two icons may already be above this one.
    if (!visible) view->SetActive(false);
    const auto there = std::ranges::find(_visibleOffers, view);
    if (visible == (there != _visibleOffers.end())) return;
    const auto isBehind = [&](const auto& other) { return RankOf(*other) > RankOf(*view); };
    // Inserts before the first icon of a higher rank. With the bundle (1) and No Ads (2) in the
    // column, the chain offer (0) goes on top, and No Ads becomes third and is hidden.
    if (visible)
        _visibleOffers.insert(std::ranges::find_if(_visibleOffers, isBehind), view);
    else
        _visibleOffers.erase(there);
    RefreshLayout();
}

int HudOfferPanel::RankOf(const Kiln::SceneObject& view) const {
    if (&view == _noAdsOffer.Get()) return NoAdsRank;
    // What is neither No Ads nor the bundle gets the first rank, which covers the event's icon
    // created at run time.
    return &view == _recurringOffer.Get() ? RecurringRank : ChainRank;
}

void HudOfferPanel::RefreshLayout() {
    for (std::size_t i = 0; i < _visibleOffers.size(); ++i) {
        auto& view = *_visibleOffers[i];
        // Icons from the third on keep their place in the list, and appear when enough of those
        // above are removed.
        view.SetActive(i < 2);
        auto anchors = view.transform.Anchors();
        // Pins the icon to the top right corner of its parent, so with a spacing of 90 the icons
        // stand at 0, -90 and -180.
        anchors.min = anchors.max = anchors.pivot = {1, 1};
        anchors.position = {0, -_slotSpacing * static_cast<float>(i)};
        view.transform.SetAnchors(anchors);
    }
}

} // namespace Quorvel::Tillwick
