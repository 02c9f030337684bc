#pragma once

#include "Kiln/http/IHttpTransport.h"

#include <utility>

namespace Kiln {

// A transport for tests: it keeps the requests, and the test answers them.
class FakeHttpTransport : public IHttpTransport {
public:
    struct Sent {
        int call;
        HttpRequest request;
        bool isAborted = false;
    };

    std::vector<Sent> sent;

    // Responds to a request. The client's next Poll delivers the response.
    void Answer(std::size_t index, HttpResponse response) {
        _results.push_back({sent.at(index).call, std::move(response)});
    }

    void Start(int call, HttpRequest request) override { sent.push_back({call, std::move(request)}); }
    void Abort(int call) override {
        for (Sent& one : sent)
            if (one.call == call) one.isAborted = true;
    }
    std::vector<Result> TakeResults() override { return std::exchange(_results, {}); }

private:
    std::vector<Result> _results;
};

} // namespace Kiln
