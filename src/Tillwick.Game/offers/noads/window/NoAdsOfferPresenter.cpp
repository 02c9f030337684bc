/*
 * Runs the No Ads popup from opening to closing. Open checks that the current offer can be sold,
 * keeps a snapshot of it in _shown and sets the menu; Buy sells from that snapshot, not from the
 * manager's latest offer. A purchase, a change of menu and the end of the offer all lead to Close.
 * A filled _shown marks the popup as open, so its order relative to the menu change matters.
 */
#include "Tillwick.Game/offers/noads/window/NoAdsOfferPresenter.h"

#include "Kiln/base/EnumText.h"
#include "Kiln/objects/Class.h"
#include "Kiln/streams/CombineLatest.h"
#include "Tillwick.Game/campaigns/lifecycle/ICampaignLifecycles.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/offers/noads/NoAdsEntitlement.h"
#include "Tillwick.Game/offers/noads/NoAdsOfferManager.h"
#include "Tillwick.Game/offers/noads/NoAdsOfferPolicy.h"
#include "Tillwick.Game/offers/noads/NoAdsPersistence.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/shop/store/IAPManager.h"
#include "Tillwick.Game/ui/UIState.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<NoAdsOfferPresenter> listed;

void NoAdsOfferPresenter::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<NoAdsOfferPresenter>(info).Operation("OpenFromHud", &NoAdsOfferPresenter::OpenFromHud);
}

NoAdsOfferPresenter::NoAdsOfferPresenter(GameService& game, const NoAdsOfferManager& offers,
                                         const NoAdsEntitlement& entitlement,
                                         const ICampaignLifecycles& lifecycles, IAPManager& store,
                                         NoAdsPersistence& persistence, UIState& uiState)
    : _game(game), _offers(offers), _entitlement(entitlement), _lifecycles(lifecycles), _store(store),
      _persistence(persistence), _uiState(uiState) {}

void NoAdsOfferPresenter::Initialize() {
    _subscriptions.Add(_uiState.MenuIdOpen.Subscribe([this](MenuId menu) { OnMenuChanged(menu); }));
    _subscriptions.Add(_store.IAPCompleted.Filter([](const auto& purchase) { return purchase.NoAds; })
                           .Subscribe([this](const auto&) { Close(); }));
    // The combined value carries nothing: it only signals a change, and both handlers read the
    // current values themselves.
    const auto changes =
        Kiln::CombineLatest(_offers.Offer(), _store.PurchaseInProgress, _store.PendingProducts.Count(),
                            [](const auto&, bool, std::size_t) { return true; });
    _subscriptions.Add(changes.Subscribe([this](bool) {
        UpdateCards();
        CloseIfEnded();
    }));
}

bool NoAdsOfferPresenter::Open(NoAdsEntryPoint entryPoint) {
    const auto offer = _offers.Offer().Value();
    if (!offer || !CanOpen(*offer)) return false;
    // The entry point and _shown are set before the menu because OnMenuChanged can run inside that
    // Set: it needs the snapshot, and the entry point if it reports a closing.
    _entryPoint = entryPoint;
    _shown.Set(offer);
    _uiState.MenuOpen.Set(Menu::NoAdsOfferPopup);
    if (!_shown.Value()) return false; // another menu has already replaced it
    if (entryPoint == NoAdsEntryPoint::Hud) SuppressAutoShow();
    Opened.Publish(entryPoint);
    return true;
}

bool NoAdsOfferPresenter::CanOpen(const NoAdsOfferSnapshot& offer) const {
    return _uiState.MenuOpen.Value() == Menu::None && !_entitlement.IsActive().Value() &&
           _lifecycles.CanBuildPopup(offer.CampaignId, MenuId::NoAdsOfferPopup) &&
           NoAdsOfferPolicy::IsStoreReady(offer, _store) &&
           NoAdsOfferPolicy::IsLiveAt(offer, _game.timeService.NowUTC());
}

// If the player has opened the offer, it doesn't open by itself in the same session.
void NoAdsOfferPresenter::SuppressAutoShow() {
    auto& suppressed = _game.Player.NoAds.AutoShow.ManualSuppressedSession;
    const auto session = _game.Player.SessionNumber.Value();
    // In session 7 the first opening stores 7 and saves; later ones in that session stop here
    // without another save.
    if (suppressed == session) return;
    suppressed = session;
    _persistence.Save("manual_suppressed");
}

void NoAdsOfferPresenter::OnMenuChanged(MenuId menu) {
    if (menu == MenuId::NoAdsOfferPopup) {
        if (!_shown.Value()) _shown.Set(_offers.Offer().Value()); // opened by a developer
    } else if (_shown.Value()) {
        // Only a change to no menu is reported; a switch to another menu closes silently. This
        // must precede Close, which resets the entry point to Unknown.
        if (menu == MenuId::None) ClosedWithoutPurchase.Publish(_entryPoint);
        Close();
    }
}

void NoAdsOfferPresenter::Buy(NoAdsSlot slot) {
    const auto& shown = _shown.Value();
    if (!shown) return;
    const auto& offer = shown->Of(slot);
    _store.BuyIAP(*IAPManager::ResolveBySku(offer.Sku), Kiln::EnumText(_entryPoint), {.NoAds = offer});
    _isCheckoutStarted = _isCheckoutStarted || _store.PurchaseInProgress.Value();
}

void NoAdsOfferPresenter::UpdateCards() {
    // Without an offer the last cards stay, for a popup that is kept open during a payment.
    if (const auto& offer = _offers.Offer().Value())
        _cards.Set(NoAdsCardStates::Of(NoAdsOfferPolicy::PendingSkus(_store), *offer));
}

// Leaves the popup open while the player is paying.
void NoAdsOfferPresenter::CloseIfEnded() {
    const auto& shown = _shown.Value();
    // A running or pending purchase holds the popup open only if a checkout was started from it.
    const bool isPaying = _isCheckoutStarted && (_store.PurchaseInProgress.Value() ||
                                                 !NoAdsOfferPolicy::PendingSkus(_store).empty());
    if (!shown || isPaying) return;
    const auto& offer = _offers.Offer().Value();
    // Only the campaign is compared, so a new snapshot of the same campaign leaves the popup open.
    if (!offer || offer->CampaignId != shown->CampaignId) Close();
}

void NoAdsOfferPresenter::Close() {
    // Cleared before the menu is set, so that OnMenuChanged finds nothing shown and doesn't report
    // a purchase or an ended offer as a closing without purchase.
    _shown.Set(std::nullopt);
    _entryPoint = NoAdsEntryPoint::Unknown;
    _isCheckoutStarted = false;
    if (_uiState.MenuOpen.Value() == Menu::NoAdsOfferPopup) _uiState.MenuOpen.Set(Menu::None);
}

} // namespace Quorvel::Tillwick
