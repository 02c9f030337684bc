#pragma once

#include "Kiln/base/DateTime.h"

namespace Quorvel::Tillwick {

class SaveKeys;

// Remembers when the No Ads offer last opened by itself, and in which sessions it must not do so again.
// Negative numbers mean never.
struct NoAdsAutoShowRecord {
    static constexpr std::int64_t RollingWindowTicks = Kiln::ticksPerDay;

    std::int64_t LastAutoShownUtc = -1;
    // The last session in which the offer opened by itself, the last in which the player opened it, and the
    // last in which another offer opened instead.
    std::int32_t AutoShownSession = -1;
    std::int32_t ManualSuppressedSession = -1;
    std::int32_t PromoSkippedSession = -1;

    void ListKeys(SaveKeys& keys);

    bool IsBlockedThisSession(std::int32_t session, Kiln::DateTime now) const {
        return AutoShownSession == session || ManualSuppressedSession == session ||
               PromoSkippedSession == session || IsWithinRollingWindow(now);
    }
    // Whether the offer has opened by itself in the last 24 hours. Also true if the clock was set back since.
    bool IsWithinRollingWindow(Kiln::DateTime now) const {
        return LastAutoShownUtc >= 0 && now.Ticks() - LastAutoShownUtc < RollingWindowTicks;
    }
};

} // namespace Quorvel::Tillwick
