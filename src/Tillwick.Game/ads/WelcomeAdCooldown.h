/*
 * Sets up the shared cooldown of AdCooldown for the welcome popup and offers it through
 * IWelcomeAdCooldown. The base keeps the state, and the overrides only pass it on.
 */
#pragma once

#include "Tillwick.Game/ads/AdCooldown.h"
#include "Tillwick.Game/ads/IWelcomeAdCooldown.h"

namespace Quorvel::Tillwick {

// An ad can double the coins of the time away again after four hours.
class WelcomeAdCooldown : public AdCooldown, public IWelcomeAdCooldown {
public:
    static constexpr int DefaultCooldownMinutes = 240;
    static constexpr const char* DebugCooldownMinutesPrefKey =
        "debug_welcome_ad_cooldown_minutes"; // for testers

    // DefaultCooldown counts in units of UnitSeconds, so 240 units of 60 seconds make the four
    // hours. The keys differ from the sun's, which keeps the two cooldowns apart.
    WelcomeAdCooldown(const ITimeService& time, IPlayerPrefs& preferences)
        : AdCooldown({.Tag = "[WelcomeBack]",
                      .Unit = "min",
                      .UnitSeconds = 60,
                      .DefaultCooldown = DefaultCooldownMinutes,
                      .PollInterval = 60,
                      .PrefKey = "welcome_ad_last_watched_utc_ticks",
                      .DebugPrefKey = DebugCooldownMinutesPrefKey},
                     time, preferences) {}

    Kiln::ReadOnlyProperty<bool> Available() const override { return _available; }
    void MarkWatched() override { MarkWatchedNow(); }
};

} // namespace Quorvel::Tillwick
