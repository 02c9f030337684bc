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

// Brings reports to the maker's back office. Each is written down at once, and stays until the collector
// there has answered for it, whatever happens to the game or the network. There is one for the whole process,
// as the file has one owner.
class BeaconRunner {
public:
    // The settings name the collector, and hold what proves to it who we are.
    BeaconRunner(Kiln::HttpClient& http, const Kiln::Settings& settings);

    // Adds the time, by which the collector tells events apart. What has no value isn't sent.
    void AddMessage(Kiln::Json event);

    // The collector's address, signed for one request.
    std::string SignedUrl() const;

private:
    void Schedule();
    void WaitAtLeast(double seconds);
    void Send();
    // Whether the collector has answered for some of them.
    bool TakeAnswer(const Kiln::HttpResponse& response, int sent);

    Kiln::HttpClient& _http;
    const Kiln::Settings& _settings;
    std::unique_ptr<IQueue> _reports;
    std::int64_t _lastTime = 0; // of an event, in milliseconds
    int _order = 0;             // of that event among those of the same time

    // In seconds of play
    double _sendAfter = 0;      // unless there are many, so that events travel together
    double _dontSendBefore = 0; // after a failure
    Kiln::Subscription _next;   // attempt to send
    bool _isSending = false;
};

} // namespace Quorvel::Tillwick
