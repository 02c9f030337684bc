#pragma once

#include "Tillwick.Game/offers/OfferPresenter.h"

namespace Kiln {
class ClassInfo;
}

namespace Quorvel::Tillwick {

class GameService;
class GemOfferAnalytics;
class GemOfferManager;
class GemOfferSessionState;

// Opens the popup of the gem offer, by itself only once as long as the game isn't quit, and sells what is in
// it.
class GemOfferPresenter : public OfferPresenter {
public:
    static void Describe(Kiln::ClassInfo& info);
    GemOfferPresenter(const GameService& game, GemOfferManager& manager, GemOfferSessionState& session,
                      const GemOfferAnalytics& analytics, const PromotionSlot& place,
                      const GameSettings& settings, PopupHost& popups, const UIState& uiState);

    // Who has too few gems is offered some, and comes back.
    void Purchase();

protected:
    bool WasSeen() const override;
    void OnOpened() override;

private:
    const GameService& _game;
    GemOfferManager& _manager;
    GemOfferSessionState& _session;
    const GemOfferAnalytics& _analytics;
};

} // namespace Quorvel::Tillwick
