#pragma once

#include "Kiln/http/NetworkTransport.h"
#include "Quorvel.Kestrun/local/ServerAddress.h"
#include "Quorvel.Kestrun/local/StandIn.h"

#include <optional>
#include <set>
#include <string>
#include <vector>

namespace Quorvel::Kestrun::Local {

// The network of a game that brings its own server along: what is meant for that never leaves the game, all
// else goes out.
class Transport : public Kiln::IHttpTransport {
public:
    // The folder is the server's. Time may run as fast as it likes.
    Transport(std::string folder, const Kiln::TimeSource& time)
        : Server(std::move(folder), time), _seconds(time.monotonicSeconds) {}

    void Start(int call, Kiln::HttpRequest request) override;
    void Abort(int call) override;
    std::vector<Result> TakeResults() override;

    StandIn Server;
    std::string Host{ServerAddress::Inside}; // of the requests that it answers
    bool IsOff = false;                      // the device has no network
    // A frame waits for all that was asked of the real network: for a game whose time runs faster than that.
    bool HoldsTime = false;

private:
    struct Arrival {
        double time;
        Result result;
    };

    std::vector<Result> TakeResultsFromOutside();

    std::function<double()> _seconds;
    std::vector<Arrival> _arrivals;
    std::optional<Kiln::NetworkTransport> _network; // once it is needed
    std::set<int> _outside;                         // the calls that it is busy with
};

} // namespace Quorvel::Kestrun::Local
