#pragma once

#include "Kiln/http/HttpRequest.h"

#include <vector>

namespace Kiln {

// Carries requests to servers: the network in the game, a list of prepared answers in tests.
class IHttpTransport {
public:
    struct Result {
        int call;
        HttpResponse response;
    };

    virtual ~IHttpTransport() = default;

    // Starts a request and returns at once.
    virtual void Start(int call, HttpRequest request) = 0;
    // Gives a request up; a result may still come.
    virtual void Abort(int call) = 0;
    // The results since the last time, in the order in which they arrived.
    virtual std::vector<Result> TakeResults() = 0;
};

} // namespace Kiln
