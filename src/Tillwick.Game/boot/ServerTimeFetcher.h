#pragma once

#include "Kiln/http/HttpClient.h"
#include "Kiln/streams/Stream.h"
#include "Tillwick.Game/boot/ServerTimeResult.h"
#include "Tillwick.Game/config/GameSettings.h"

namespace Quorvel::Tillwick {

// Where the time comes from that a player can't change.
class IServerTimeFetcher {
public:
    virtual ~IServerTimeFetcher() = default;
    // Each subscription asks once and gets one result, in a later frame. It never fails.
    virtual Kiln::Stream<ServerTimeResult> Fetch() = 0;
};

// Asks our time server.
class ServerTimeFetcher : public IServerTimeFetcher {
public:
    ServerTimeFetcher(Kiln::HttpClient& http, const GameSettings& settings)
        : _http(http), _settings(settings) {}

    Kiln::Stream<ServerTimeResult> Fetch() override;

private:
    Kiln::HttpClient& _http;
    const GameSettings& _settings;
};

} // namespace Quorvel::Tillwick
