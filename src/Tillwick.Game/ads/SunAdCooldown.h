/*
 * Sets up the shared cooldown of AdCooldown for the sun and offers it through ISunAdCooldown. The
 * base keeps the state, and the overrides only pass it on.
 */
#pragma once

#include "Tillwick.Game/ads/AdCooldown.h"
#include "Tillwick.Game/ads/ISunAdCooldown.h"

namespace Quorvel::Tillwick {

// An ad can call the sun again after two minutes.
class SunAdCooldown : public AdCooldown, public ISunAdCooldown {
public:
    static constexpr int DefaultCooldownSeconds = 120;
    static constexpr const char* DebugCooldownSecondsPrefKey = "debug_sun_ad_cooldown_seconds"; // for testers

    // DefaultCooldown counts in units of UnitSeconds, so 120 units of 1 second make the two
    // minutes. A changed PrefKey would no longer find the time saved before.
    SunAdCooldown(const ITimeService& time, IPlayerPrefs& preferences)
        : AdCooldown({.Tag = "[Sun]",
                      .Unit = "sec",
                      .UnitSeconds = 1,
                      .DefaultCooldown = DefaultCooldownSeconds,
                      .PollInterval = 5,
                      .PrefKey = "sun_ad_last_watched_utc_ticks",
                      .DebugPrefKey = DebugCooldownSecondsPrefKey},
                     time, preferences) {}

    Kiln::ReadOnlyProperty<bool> Available() const override { return _available; }
    void MarkWatched() override { MarkWatchedNow(); }
};

} // namespace Quorvel::Tillwick
