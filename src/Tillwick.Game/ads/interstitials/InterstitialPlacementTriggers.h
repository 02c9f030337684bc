#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Kiln/streams/Subscription.h"
#include "Tillwick.Core/player/AdPlacement.h"
#include "Tillwick.Game/ads/interstitials/CareerVisit.h"
#include "Tillwick.Game/ads/interstitials/GoalsVisit.h"

namespace Quorvel::Tillwick {

class ActiveInterstitialCampaign;
class GameService;
class IInterstitialCoordinator;
class InterstitialSessionClock;
class PlayerGoals;
class UIState;

// Requests an interstitial when the player closes the daily goals after claiming one, or the career after
// claiming a level. A level only counts if it was claimed during a campaign for interstitials. The harvest
// requests its own ad.
class InterstitialPlacementTriggers : public Kiln::IInitializable, public Kiln::IDisposable {
public:
    InterstitialPlacementTriggers(const GameService& game, const UIState& uiState, const PlayerGoals& goals,
                                  const ActiveInterstitialCampaign& campaign,
                                  IInterstitialCoordinator& coordinator, InterstitialSessionClock& clock)
        : _game(game), _uiState(uiState), _goals(goals), _campaign(campaign), _coordinator(coordinator),
          _clock(clock) {}
    void Initialize() override;
    void Dispose() override { _subscriptions.End(); }

private:
    // On the next tick, when the menu has gone.
    void ScheduleShow(AdPlacement placement);

    const GameService& _game;
    const UIState& _uiState;
    const PlayerGoals& _goals;
    const ActiveInterstitialCampaign& _campaign;
    IInterstitialCoordinator& _coordinator;
    InterstitialSessionClock& _clock;

    GoalsVisit _goalsVisit;
    CareerVisit _careerVisit;
    Kiln::Subscriptions _subscriptions;
};

} // namespace Quorvel::Tillwick
