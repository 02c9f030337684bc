#pragma once

#include "Tillwick.Game/campaigns/Campaign.h"

#include <string>

namespace Quorvel {
class ITimeService;
enum class AdPlacement;
} // namespace Quorvel

namespace Quorvel::Tillwick {

class ActiveInterstitialCampaign;
class IAdService;
class IMaxConfig;
class InterstitialCheckOrder;
class InterstitialCoordinator;
class InterstitialSessionClock;
class InterstitialStateRepository;
class PlayerData;
class UIState;
struct InterstitialAdsConfig;
struct InterstitialState;

// Tells testers why there is no ad between two parts of the game, and shows one to them.
class InterstitialDebug {
public:
    InterstitialDebug(InterstitialCoordinator& coordinator, const ActiveInterstitialCampaign& campaigns,
                      const InterstitialStateRepository& states, const InterstitialCheckOrder& checks,
                      const InterstitialSessionClock& clock, const IAdService& ads, const IMaxConfig& units,
                      const PlayerData& player, const UIState& uiState, const ITimeService& time)
        : _coordinator(coordinator), _campaigns(campaigns), _states(states), _checks(checks), _clock(clock),
          _ads(ads), _units(units), _player(player), _uiState(uiState), _time(time) {}

    // Changes nothing.
    std::string DebugStatus() const;
    // Answers what came of it. Nothing but another ad speaks against it.
    std::string DebugShowInterstitial(AdPlacement placement);

private:
    std::string Settings(const InterstitialAdsConfig* config) const;
    std::string PlayerValues(const InterstitialAdsConfig* config, const InterstitialState& state) const;
    std::string Day(const InterstitialAdsConfig* config) const;
    std::string Allowance(const InterstitialState& state) const;
    std::string Protection(const InterstitialAdsConfig* config) const;
    std::string Cooldown(const InterstitialAdsConfig* config, const InterstitialState& state) const;
    std::string Placements(const InterstitialAdsConfig* config, const InterstitialState& state) const;

    InterstitialCoordinator& _coordinator;
    const ActiveInterstitialCampaign& _campaigns;
    const InterstitialStateRepository& _states;
    const InterstitialCheckOrder& _checks;
    const InterstitialSessionClock& _clock;
    const IAdService& _ads;
    const IMaxConfig& _units;
    const PlayerData& _player;
    const UIState& _uiState;
    const ITimeService& _time;
};

} // namespace Quorvel::Tillwick
