#pragma once

#include "Tillwick.Game/ads/AdCooldown.h"
#include "Tillwick.Game/ads/ISunAdCooldown.h"

namespace Quorvel::Tillwick {

// The sun can be called again by an ad after two minutes.
class SunAdCooldown : public AdCooldown, public ISunAdCooldown {
public:
    SunAdCooldown(const ITimeService& time, IPlayerPrefs& preferences)
        : AdCooldown({.Tag = "[Sun]",
                      .Unit = "sec",
                      .UnitSeconds = 1,
                      .DefaultCooldown = 120,
                      .PollInterval = 5,
                      .PrefKey = "sun_ad_last_watched_utc_ticks",
                      .DebugPrefKey = "debug_sun_ad_cooldown_seconds"},
                     time, preferences) {}

    Kiln::ReadOnlyProperty<bool> Available() const override { return _available; }
    void MarkWatched() override { MarkWatchedNow(); }
};

} // namespace Quorvel::Tillwick
