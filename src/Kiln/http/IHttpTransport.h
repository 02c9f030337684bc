#pragma once

#include "Kiln/http/HttpRequest.h"

#include <vector>

namespace Kiln {

// Carries requests to servers: the network in the game, a list of prepared responses in tests.
class IHttpTransport {
public:
    struct Result {
        int call;
        HttpResponse response;
    };

    virtual ~IHttpTransport() = default;

    // Starts a request and returns at once.
    virtual void Start(int call, HttpRequest request) = 0;
    // Cancels a request. Its result may still come.
    virtual void Abort(int call) = 0;
    // Returns the results since the last call, in the order in which they arrived.
    virtual std::vector<Result> TakeResults() = 0;
};

} // namespace Kiln
