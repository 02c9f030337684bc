#pragma once

#include "Kiln/http/HttpClient.h"
#include "Kiln/json/Json.h"
#include "Kiln/streams/Subscription.h"
#include "Tillwick.Core/data/IQueue.h"

#include <memory>
#include <string>

namespace Kiln {
class Settings;
}

namespace Quorvel::Tillwick {

// Sends reports to the maker's back office. Each is saved at once, and kept until the collector there has
// responded to it, whatever happens to the game or the network. The process has only one runner, because the
// file has one owner.
class BeaconRunner {
public:
    // The settings contain the collector's host and the credentials for it.
    BeaconRunner(Kiln::HttpClient& http, const Kiln::Settings& settings);

    // Adds the time, by which the collector tells events apart. Members that are null aren't sent.
    void AddMessage(Kiln::Json event);

    // Returns the collector's address, signed for one request.
    std::string SignedUrl() const;

private:
    void Schedule();
    void WaitAtLeast(double seconds);
    void Send();
    // Removes the events that the response lists. Returns whether there were any.
    bool HandleResponse(const Kiln::HttpResponse& response, int sent);

    Kiln::HttpClient& _http;
    const Kiln::Settings& _settings;
    std::unique_ptr<IQueue> _reports;
    std::int64_t _lastTime = 0; // time of the last event, in milliseconds
    int _order = 0;             // number of the last event among those of the same time

    // Times in seconds of play
    double _sendAfter = 0;      // ignored once the batch is full
    double _dontSendBefore = 0; // set after a failure
    Kiln::Subscription _next;   // the next attempt to send
    bool _isSending = false;
};

} // namespace Quorvel::Tillwick
