#pragma once

#include "Kiln/http/IHttpTransport.h"
#include "Kiln/http/NetworkThread.h"

#include <memory>

namespace Kiln {

// The real network, on a thread of its own. An https server must prove its name with a certificate that the
// system trusts.
class NetworkTransport : public IHttpTransport {
public:
    NetworkTransport();
    // Cancels the requests that are still running.
    ~NetworkTransport() override;

    void Start(int call, HttpRequest request) override;
    void Abort(int call) override;
    std::vector<Result> TakeResults() override;

private:
    class Worker;
    std::shared_ptr<Worker> _worker; // also held by the thread
    NetworkThread _thread;
};

} // namespace Kiln
