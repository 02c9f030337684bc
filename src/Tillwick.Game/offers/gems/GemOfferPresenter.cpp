#include "Tillwick.Game/offers/gems/GemOfferPresenter.h"

#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/offers/PromotionSlot.h"
#include "Tillwick.Game/offers/gems/GemOfferAnalytics.h"
#include "Tillwick.Game/offers/gems/GemOfferManager.h"
#include "Tillwick.Game/offers/gems/GemOfferProgress.h"
#include "Tillwick.Game/ui/UIState.h"
#include "Tillwick.Game/ui/menus/PopupHost.h"

namespace Quorvel::Tillwick {

void GemOfferPresenter::Initialize() {
    _subscriptions.Add(_manager.ActiveInstance().Subscribe([this](const auto& offer) { Announce(offer); }));
    _subscriptions.Add(
        _uiState.MenuOpen
            .Pairwise(
                [](const Menu::Handle& before, const Menu::Handle& now) { return std::pair(before, now); })
            .Subscribe([this](const auto& change) { OnMenuChanged(*change.first, *change.second); }));
}

void GemOfferPresenter::Announce(const std::shared_ptr<GemOfferProgress>& offer) {
    _opening = {};
    if (!offer || offer->IsSeen) return;
    _opening = _popups.AskForOffer({.Name = "GemOffer",
                                    .QuietSeconds = _settings.ForceOpenOfferMenuDelaySeconds,
                                    .Menu = Menu::GemOfferPopup},
                                   _place.IsOwnedBy(PromotionSlot::Owner::Gem));
}

void GemOfferPresenter::OnMenuChanged(const Menu& before, const Menu& now) {
    const auto offer = _manager.ActiveInstance().Value();
    if (!offer) return;
    if (now.MenuId == MenuId::GemOfferPopup) {
        _opening = {};
        offer->IsSeen = true;
        _analytics.TrackOpened(*offer);
    } else if (before.MenuId == MenuId::GemOfferPopup && now.MenuId != MenuId::None) {
        _opening = _popups.Ask({.Name = "GemOffer",
                                .Urgency = PopupUrgency::Greeting,
                                .QuietSeconds = 0.3,
                                .IsDue = _manager.IsShowable(),
                                .Menu = Menu::GemOfferPopup});
    }
}

} // namespace Quorvel::Tillwick
