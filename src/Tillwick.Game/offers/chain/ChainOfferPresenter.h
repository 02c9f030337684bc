/*
 * Declares the part of the popup handling that is specific to the chain: whether it was seen, and
 * what happens when it opens.
 */
#pragma once

#include "Tillwick.Game/offers/OfferPresenter.h"

namespace Quorvel::Tillwick {

class ChainOfferAnalytics;
class ChainOfferManager;

// Opens the chain by itself, once.
class ChainOfferPresenter : public OfferPresenter {
public:
    ChainOfferPresenter(const ChainOfferManager& manager, const ChainOfferAnalytics& analytics,
                        const PromotionSlot& place, const GameSettings& settings, PopupHost& popups,
                        const UIState& uiState);

protected:
    bool WasSeen() const override;
    void OnOpened() override;

private:
    // Held by reference, like the analytics, so both must outlive the presenter.
    const ChainOfferManager& _manager;
    const ChainOfferAnalytics& _analytics;
};

} // namespace Quorvel::Tillwick
