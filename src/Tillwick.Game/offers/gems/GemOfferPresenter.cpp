/*
 * Decides when the popup of the gem offer opens, and starts its purchase. A change of the active
 * instance leads to Announce, which asks PopupHost for an opening; the callback is Open, which
 * sets the menu; the change of menu then reaches OnMenuChanged, which uses up the automatic
 * opening and reports it. If another menu takes the popup's place, ReopenLater asks the host
 * again. The current request is held in _opening, so a new one replaces the old.
 */
#include "Tillwick.Game/offers/gems/GemOfferPresenter.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Game/cloud/config/IConfigsSettingsManager.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/offers/PromotionSlot.h"
#include "Tillwick.Game/offers/gems/GemOfferAnalytics.h"
#include "Tillwick.Game/offers/gems/GemOfferManager.h"
#include "Tillwick.Game/offers/gems/GemOfferProgress.h"
#include "Tillwick.Game/offers/gems/GemOfferSessionState.h"
#include "Tillwick.Game/shop/gems/NotEnoughGemsPopup.h"
#include "Tillwick.Game/ui/UIState.h"
#include "Tillwick.Game/ui/menus/PopupHost.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<GemOfferPresenter> listed;

void GemOfferPresenter::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<GemOfferPresenter>(info)
        .Operation("Open", &GemOfferPresenter::Open)
        .Operation("Purchase", &GemOfferPresenter::Purchase);
}

GemOfferPresenter::GemOfferPresenter(const GameService& game, GemOfferManager& manager,
                                     GemOfferSessionState& session, const GemOfferAnalytics& analytics,
                                     const IConfigsSettingsManager& campaigns, const PromotionSlot& place,
                                     PopupHost& popups, UIState& uiState)
    : _game(game), _manager(manager), _session(session), _analytics(analytics), _campaigns(campaigns),
      _place(place), _popups(popups), _uiState(uiState) {}

void GemOfferPresenter::Initialize() {
    _subscriptions.Add(_manager.ActiveInstance().Subscribe([this](const auto&) { Announce(); }));
    _subscriptions.Add(_uiState.MenuIdOpen.Pairwise().Subscribe(
        [this](const auto& change) { OnMenuChanged(change.first, change.second); }));
}

// While new campaigns without this offer wait for the next farm, the popup waits as well.
void GemOfferPresenter::Announce() {
    // Cleared before the checks, so that no request is left for an offer that has gone.
    _opening = {};
    const auto offer = _manager.CurrentInstance();
    if (!offer || _session.IsAutoShowConsumed()) return;
    _opening = _popups.AskForOffer({.Name = "GemOfferPopup",
                                    .QuietSeconds = _game.settings.ForceOpenOfferMenuDelaySeconds,
                                    .IsDue = _campaigns.WillStay(*offer),
                                    .Open = [this] { Open(); }},
                                   _place.IsOwnedBy(PromotionSlot::Owner::Gem));
}

void GemOfferPresenter::Open() {
    const auto open = _uiState.MenuOpen.Value()->MenuId;
    // Checked again here, because time may have passed between the request and this callback.
    if (open == MenuId::GemOfferPopup || !_manager.IsShowable().Value()) return;
    // An open menu isn't replaced. The later request calls Open again, which goes through the same
    // checks.
    if (open != MenuId::None) return ReopenLater();
    if (_manager.CanBuildPopup(MenuId::GemOfferPopup)) _uiState.MenuOpen.Set(Menu::GemOfferPopup);
}

// A change from the popup to None means that it was closed, and it stays closed. A change from the
// popup to another menu means that it was replaced, and it is asked for again. Without a current
// offer nothing is reported or reopened.
void GemOfferPresenter::OnMenuChanged(MenuId before, MenuId now) {
    const auto offer = _manager.CurrentInstance();
    if (!offer) return;
    if (now == MenuId::GemOfferPopup) {
        _opening = {};
        // Used up here and not in Announce, so that a request that never led to an open popup
        // doesn't count.
        _session.ConsumeAutoShow();
        _analytics.TrackOpened(*offer);
    } else if (before == MenuId::GemOfferPopup && now != MenuId::None) {
        ReopenLater();
    }
}

void GemOfferPresenter::ReopenLater() {
    _opening = _popups.AskToReopen(
        {.Name = "GemOfferPopup", .IsDue = _manager.IsShowable(), .Open = [this] { Open(); }});
}

void GemOfferPresenter::Purchase() {
    // Taken before the purchase, which updates the manager and may change the current instance. It
    // can't be null at NotEnoughGems, because the manager answers Unavailable without an offer.
    // With 30 gems and a price of 80, the other popup gets 80, not the missing 50.
    const auto offer = _manager.CurrentInstance();
    if (_manager.Purchase() == GemOfferPurchaseResult::NotEnoughGems)
        NotEnoughGemsPopup::Of(_game).Open(offer->GemPrice);
}

} // namespace Quorvel::Tillwick
