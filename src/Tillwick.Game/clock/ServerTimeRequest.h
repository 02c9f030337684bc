#pragma once

#include "Kiln/http/HttpClient.h"
#include "Kiln/streams/Stream.h"
#include "Tillwick.Game/clock/ServerTimeResult.h"

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

// Requests the time from the time server. The response is the present UTC time in ticks, as a decimal number.
namespace Quorvel::Tillwick::ServerTimeRequest {

inline constexpr int TimeoutSeconds = 5;
inline constexpr std::int64_t MinPlausibleServerTicks = 637134336000000000; // 2020
inline constexpr std::int64_t MaxPlausibleServerTicks = 662380416000000000; // 2100

// Each subscription sends a request and gets one result in a later frame, even if the request fails.
Kiln::Stream<ServerTimeResult> Fetch(Kiln::HttpClient& http, const std::string& url);

// Returns the ticks in a response if they are plausible, otherwise nothing.
std::optional<std::int64_t> TryParseServerTicks(std::string_view text);

} // namespace Quorvel::Tillwick::ServerTimeRequest
