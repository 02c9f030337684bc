#pragma once

#include "Tillwick.Game/campaigns/Campaign.h"

#include <string>

namespace Quorvel {
enum class AdPlacement;
}

namespace Quorvel::Tillwick {

class IAdService;
class IMaxConfig;
class InterstitialCoordinator;
class InterstitialProgress;
class PriorityWindows;
class UIState;
struct InterstitialAdsConfig;

// Tells testers why there is no interstitial, and shows one on request.
class InterstitialDebug {
public:
    InterstitialDebug(InterstitialCoordinator& coordinator, const PriorityWindows& windows,
                      const IAdService& ads, const IMaxConfig& units, const UIState& uiState)
        : _coordinator(coordinator), _windows(windows), _ads(ads), _units(units), _uiState(uiState) {}

    // Changes nothing.
    std::string DebugStatus() const;
    std::string DebugCampaignStatus() const;
    // Skips the usual rules for ads. Returns what happened, as text.
    std::string DebugShowInterstitial(AdPlacement placement);

private:
    // The progress as the next check would see it; null when there is none.
    std::shared_ptr<const InterstitialProgress> ExplainedProgress(const Campaign::Pointer& campaign,
                                                                  Kiln::DateTime now) const;
    std::string Settings(const InterstitialAdsConfig* config) const;
    std::string PlayerValues(const InterstitialAdsConfig* config, const InterstitialProgress* progress,
                             Kiln::DateTime now) const;
    std::string Day(const InterstitialAdsConfig* config, Kiln::DateTime now) const;
    std::string Allowance(const InterstitialProgress* progress) const;
    std::string Protection(const InterstitialAdsConfig* config) const;
    std::string Cooldown(const InterstitialAdsConfig* config, const InterstitialProgress* progress,
                         Kiln::DateTime now) const;
    std::string Placements(const InterstitialAdsConfig* config, const InterstitialProgress* progress,
                           Kiln::DateTime now) const;
    std::string Demand() const;

    InterstitialCoordinator& _coordinator;
    const PriorityWindows& _windows;
    const IAdService& _ads;
    const IMaxConfig& _units;
    const UIState& _uiState;
};

} // namespace Quorvel::Tillwick
