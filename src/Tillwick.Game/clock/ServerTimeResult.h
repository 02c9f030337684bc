#pragma once

#include <cstdint>

namespace Quorvel::Tillwick {

enum class ServerTimeResultKind { Success, ConnectionError, Failure, InvalidResponse };

// What came of asking the time server.
struct ServerTimeResult {
    ServerTimeResultKind Kind = ServerTimeResultKind::Failure;
    std::int64_t ServerTicks = 0; // UTC, only with a success

    bool operator==(const ServerTimeResult&) const = default;
};

} // namespace Quorvel::Tillwick
