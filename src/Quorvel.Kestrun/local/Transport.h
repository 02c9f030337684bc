#pragma once

#include "Kiln/http/NetworkTransport.h"
#include "Quorvel.Kestrun/local/ServerAddress.h"
#include "Quorvel.Kestrun/local/StandIn.h"

#include <optional>
#include <set>
#include <string>
#include <vector>

namespace Quorvel::Kestrun::Local {

// The network of a game with a server inside: requests to that server never leave the game, all others go
// out.
class Transport : public Kiln::IHttpTransport {
public:
    // The folder is for the server's files. The time may run faster than real time.
    Transport(std::string folder, const Kiln::TimeSource& time)
        : Server(std::move(folder), time), _seconds(time.monotonicSeconds) {}

    void Start(int call, Kiln::HttpRequest request) override;
    void Abort(int call) override;
    std::vector<Result> TakeResults() override;

    StandIn Server;
    std::string Host{ServerAddress::Inside}; // requests to this host go to Server
    bool IsOff = false;                      // simulates a device without a network
    // Whether each frame waits for the real network, as is needed if the game runs faster than real time.
    bool WaitsForNetwork = false;

private:
    struct Arrival {
        double time;
        Result result;
    };

    std::vector<Result> TakeResultsFromOutside();

    std::function<double()> _seconds;
    std::vector<Arrival> _arrivals;
    std::optional<Kiln::NetworkTransport> _network; // created when first needed
    std::set<int> _outsideCalls;                    // ids of the calls that _network handles
};

} // namespace Quorvel::Kestrun::Local
