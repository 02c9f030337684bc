#pragma once

#include "Tillwick.Game/offers/OfferPresenter.h"

namespace Quorvel::Tillwick {

class GemOfferAnalytics;
class GemOfferManager;

// Opens the gem offer once.
class GemOfferPresenter : public OfferPresenter {
public:
    GemOfferPresenter(const GemOfferManager& manager, const GemOfferAnalytics& analytics,
                      const PromotionSlot& place, const GameSettings& settings, PopupHost& popups,
                      const UIState& uiState);

protected:
    bool WasSeen() const override;
    void OnOpened() override;

private:
    const GemOfferManager& _manager;
    const GemOfferAnalytics& _analytics;
};

} // namespace Quorvel::Tillwick
