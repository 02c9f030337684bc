#pragma once

#include "Tillwick.Ads/FullScreenAd.h"
#include "Tillwick.Game/ads/interstitials/progress/InterstitialProgress.h"
#include "Tillwick.Game/ads/interstitials/rules/InterstitialCheckOrder.h"

namespace Quorvel::Tillwick {

class GameService;
class IAdService;
class INoAdsEntitlement;
class InterstitialSessionClock;
class MenuSlot;
class PriorityWindows;

// Gathers what speaks for and against an ad. The config and the progress may be null.
class InterstitialCheckInputsBuilder {
public:
    InterstitialCheckInputsBuilder(const GameService& game, const INoAdsEntitlement& noAds,
                                   InterstitialSessionClock& clock, const IAdService& ads,
                                   const PriorityWindows& windows, const MenuSlot& slot)
        : _game(game), _noAds(noAds), _clock(clock), _ads(ads), _windows(windows), _slot(slot) {}

    // For a request. The first one in a session that gets as far decides how long the session is protected.
    InterstitialCheckInputs Build(AdPlacement placement, const InterstitialAdsConfig* config,
                                  const InterstitialProgress* progress, bool isCooldownOver) const;
    // For testers: it changes nothing.
    InterstitialCheckInputs Explain(AdPlacement placement, const InterstitialAdsConfig* config,
                                    const InterstitialProgress* progress, bool isCooldownOver) const;

    bool HasNonNoAdsPurchase() const;
    bool NoAdsActive() const;
    Kiln::DateTime InstallUtcTime() const; // no date when it isn't known
    std::int64_t CycleAt(Kiln::DateTime now) const;

    // The last ad of any kind counts even if the progress doesn't know of it yet.
    bool IsCooldownOver(const InterstitialAdsConfig* config, const InterstitialProgress* progress,
                        Kiln::DateTime now) const;
    // The one that begins with this end, unless the saved one began later.
    static std::optional<InterstitialCooldown>
    CooldownAfterNewerEnd(const std::optional<FullScreenAdEnd>& end,
                          const std::optional<InterstitialCooldown>& saved,
                          const InterstitialAdsConfig* config);
    static int CooldownSecondsOf(const InterstitialAdsConfig* config);

private:
    const GameService& _game;
    const INoAdsEntitlement& _noAds;
    InterstitialSessionClock& _clock;
    const IAdService& _ads;
    const PriorityWindows& _windows;
    const MenuSlot& _slot;
};

} // namespace Quorvel::Tillwick
