/*
 * Fits the request function to the fetcher interface by keeping what it needs.
 */
#pragma once

#include "Kiln/http/HttpClient.h"
#include "Tillwick.Game/clock/IServerTimeFetcher.h"
#include "Tillwick.Game/config/GameSettings.h"

namespace Quorvel::Tillwick {

// Asks our time server.
class ServerTimeFetcher : public IServerTimeFetcher {
public:
    ServerTimeFetcher(Kiln::HttpClient& http, const GameSettings& settings)
        : _http(http), _settings(settings) {}

    Kiln::Stream<ServerTimeResult> Fetch() override;

private:
    // Held by reference, so the client and the settings must outlive this object.
    Kiln::HttpClient& _http;
    const GameSettings& _settings;
};

} // namespace Quorvel::Tillwick
