#pragma once

#include "Kiln/http/IHttpTransport.h"
#include "StandIn.h"

#include <functional>
#include <vector>

namespace Backend {

// Brings requests to the stand-in without a network, on a clock that may run as fast as it likes.
class Transport : public Kiln::IHttpTransport {
public:
    Transport(StandIn& standIn, std::function<double()> seconds)
        : _standIn(standIn), _seconds(std::move(seconds)) {}

    void Start(int call, Kiln::HttpRequest request) override;
    void Abort(int call) override;
    std::vector<Result> TakeResults() override;

private:
    struct Arrival {
        double time;
        Result result;
    };

    StandIn& _standIn;
    std::function<double()> _seconds;
    std::vector<Arrival> _arrivals;
};

} // namespace Backend
