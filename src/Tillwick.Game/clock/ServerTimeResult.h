#pragma once

#include <cstdint>

namespace Quorvel::Tillwick {

enum class ServerTimeResultKind { Success, ConnectionError, Failure, InvalidResponse };

// The result of a request to the time server.
struct ServerTimeResult {
    ServerTimeResultKind Kind = ServerTimeResultKind::Failure;
    std::int64_t ServerTicks = 0; // in UTC; 0 after a failure

    bool operator==(const ServerTimeResult&) const = default;
};

} // namespace Quorvel::Tillwick
