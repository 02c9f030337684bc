#pragma once

#include "Kiln/http/HttpClient.h"
#include "Kiln/streams/Stream.h"
#include "Tillwick.Game/clock/ServerTimeResult.h"

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

// One request to the time server, which answers with the ticks of the present in UTC as a decimal number.
namespace Quorvel::Tillwick::ServerTimeRequest {

inline constexpr int TimeoutSeconds = 5;
inline constexpr std::int64_t MinPlausibleServerTicks = 637134336000000000; // 2020
inline constexpr std::int64_t MaxPlausibleServerTicks = 662380416000000000; // 2100

// Each subscription sends a request and gets one result, in a later frame. It never fails.
Kiln::Stream<ServerTimeResult> Fetch(Kiln::HttpClient& http, const std::string& url);

// The ticks of an answer, if they are a time at which this game can be played.
std::optional<std::int64_t> TryParseServerTicks(std::string_view text);

} // namespace Quorvel::Tillwick::ServerTimeRequest
