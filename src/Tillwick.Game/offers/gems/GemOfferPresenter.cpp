#include "Tillwick.Game/offers/gems/GemOfferPresenter.h"

#include "Tillwick.Game/offers/gems/GemOfferAnalytics.h"
#include "Tillwick.Game/offers/gems/GemOfferManager.h"
#include "Tillwick.Game/offers/gems/GemOfferProgress.h"

namespace Quorvel::Tillwick {

GemOfferPresenter::GemOfferPresenter(const GemOfferManager& manager, const GemOfferAnalytics& analytics,
                                     const PromotionSlot& place, const GameSettings& settings,
                                     PopupHost& popups, const UIState& uiState)
    : OfferPresenter(manager, Menu::GemOfferPopup, PromotionSlot::Owner::Gem, place, settings, popups,
                     uiState),
      _manager(manager), _analytics(analytics) {}

bool GemOfferPresenter::WasSeen() const { return _manager.CurrentInstance()->IsSeen; }

void GemOfferPresenter::OnOpened() {
    const auto offer = _manager.CurrentInstance();
    offer->IsSeen = true;
    _analytics.TrackOpened(*offer);
}

} // namespace Quorvel::Tillwick
