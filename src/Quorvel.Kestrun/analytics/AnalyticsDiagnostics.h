#pragma once

#include "Kiln/base/RotatingFile.h"
#include "Kiln/json/Json.h"
#include "Kiln/streams/Subscription.h"

#include <cstdint>
#include <exception>
#include <functional>
#include <mutex>
#include <optional>
#include <string>
#include <vector>

namespace Quorvel::Kestrun {

class ISdkScheduler;
struct KestrunAnalyticsEvent;

// What there is to say about a step; what isn't set is left out.
struct DiagnosticsDetails {
    const std::string* payload = nullptr; // an event as it is stored
    std::string reason;
    std::string transport;
    std::string requestId;
    std::optional<int> count;
    std::optional<int> statusCode;
    bool withState = false; // whether the player is logged in, and the game paused
    std::exception_ptr error;
    const KestrunAnalyticsEvent* eventData = nullptr; // for an event that isn't stored
    std::string eventId;
    std::optional<int> retryDelaySeconds;
};

// Writes down every step of every analytics event, for developers who look for one that got lost: a line of
// JSON each. Players and sessions appear only as hashes. It never troubles its users: at the first error it
// ends itself. Any thread may use it.
class AnalyticsDiagnostics {
public:
    static constexpr const char* FileName = "analytics-diagnostics.jsonl";

    // Switched off, it does nothing.
    AnalyticsDiagnostics(bool isOn, const std::string& directory, ISdkScheduler& scheduler,
                         std::int64_t maxFileBytes = Kiln::RotatingFile::DefaultMaxBytes);

    void Record(const std::string& stage, const DiagnosticsDetails& details = {});
    // The same of each of these stored events.
    void RecordEach(const std::vector<std::string>& payloads, const std::string& stage,
                    DiagnosticsDetails details = {});

    struct State {
        bool isLoggedIn;
        bool isPaused;
    };
    // How things stand, for the steps that tell it.
    std::function<State()> CurrentState;

    void Flush();
    void Dispose();

    // A new id for an event or a request; none when it is off.
    std::string NewId() const;

private:
    Kiln::Json Describe(const std::string& stage, const DiagnosticsDetails& details);
    void Close();
    void Disable();

    mutable std::recursive_mutex _sync; // for all that follows
    Kiln::RotatingFile _file;
    bool _closed;
    std::string _runId;
    std::int64_t _sequence = 0;
    Kiln::Subscription _flushSchedule;
};

} // namespace Quorvel::Kestrun
