#pragma once

#include "Kiln/base/DateTime.h"

namespace Quorvel::Tillwick {

class SaveKeys;

// What keeps the No Ads offer from opening by itself. Negative numbers mean never.
struct NoAdsAutoShowRecord {
    static constexpr std::int64_t RollingWindowTicks = Kiln::ticksPerDay;

    std::int64_t LastAutoShownUtc = -1;
    // The last sessions in which the offer opened by itself, in which the player opened it, and in which
    // another offer opened instead.
    std::int32_t AutoShownSession = -1;
    std::int32_t ManualSuppressedSession = -1;
    std::int32_t PromoSkippedSession = -1;

    void ListKeys(SaveKeys& keys);

    bool IsBlockedThisSession(std::int32_t session, Kiln::DateTime now) const {
        return AutoShownSession == session || ManualSuppressedSession == session ||
               PromoSkippedSession == session || IsWithinRollingWindow(now);
    }
    // Also true if the clock was set back.
    bool IsWithinRollingWindow(Kiln::DateTime now) const {
        return LastAutoShownUtc >= 0 && now.Ticks() - LastAutoShownUtc < RollingWindowTicks;
    }
};

} // namespace Quorvel::Tillwick
