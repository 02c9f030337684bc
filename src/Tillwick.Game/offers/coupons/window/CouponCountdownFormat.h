#pragma once

#include <algorithm>
#include <fmt/format.h>

namespace Quorvel::Tillwick {

// The time that a coupon still has, such as "24h 00m 00s" or "1d 00h 00m 01s".
struct CouponCountdownFormat {
    static constexpr std::int64_t SecondsPerDay = 86400;

    static std::string Format(std::int64_t seconds) {
        seconds = std::max<std::int64_t>(seconds, 0);
        const auto days = seconds > SecondsPerDay ? seconds / SecondsPerDay : 0;
        const auto rest = seconds - days * SecondsPerDay;
        const auto clock = fmt::format("{:02}h {:02}m {:02}s", rest / 3600, rest / 60 % 60, rest % 60);
        return days > 0 ? fmt::format("{}d {}", days, clock) : clock;
    }
};

} // namespace Quorvel::Tillwick
