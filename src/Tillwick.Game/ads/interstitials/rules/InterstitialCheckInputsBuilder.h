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

// Gathers the inputs of InterstitialCheckOrder. The config and the progress may be null.
class InterstitialCheckInputsBuilder {
public:
    InterstitialCheckInputsBuilder(const GameService& game, const INoAdsEntitlement& noAds,
                                   InterstitialSessionClock& clock, const IAdService& ads,
                                   const PriorityWindows& windows, const MenuSlot& slot)
        : _game(game), _noAds(noAds), _clock(clock), _ads(ads), _windows(windows), _slot(slot) {}

    // For a real request. If all earlier checks pass, it calls IsProtectionOver, whose first call fixes how
    // long the session has no ads.
    InterstitialCheckInputs Build(AdPlacement placement, const InterstitialAdsConfig* config,
                                  const InterstitialProgress* progress, bool isCooldownOver);
    // The same for testers: it changes nothing.
    InterstitialCheckInputs Explain(AdPlacement placement, const InterstitialAdsConfig* config,
                                    const InterstitialProgress* progress, bool isCooldownOver) const;

    bool HasNonNoAdsPurchase() const;
    bool NoAdsActive() const;
    Kiln::DateTime InstallUtcTime() const; // an empty date if it isn't known
    std::int64_t CycleAt(Kiln::DateTime now) const;

    // Includes the last ad of any kind, which the progress may not know yet.
    bool IsCooldownOver(const InterstitialAdsConfig* config, const InterstitialProgress* progress,
                        Kiln::DateTime now) const;
    // Returns the cooldown that starts with this end of an ad, or nothing if the saved one is at least as
    // new.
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
