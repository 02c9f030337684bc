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

// Details of a step. Those that aren't set are left out.
struct DiagnosticsDetails {
    const std::string* payload = nullptr; // an event in its stored form
    std::string reason;
    std::string transport;
    std::string requestId;
    std::optional<int> count;
    std::optional<int> statusCode;
    bool withState = false; // adds whether the player is logged in, and the game paused
    std::exception_ptr error;
    const KestrunAnalyticsEvent* eventData = nullptr; // an event that isn't stored yet
    std::string eventId;
    std::optional<int> retryDelaySeconds;
};

// Writes each step of each analytics event to a file, as a line of JSON, for developers who search for a lost
// event. Players and sessions appear only as hashes. Errors never reach the caller: the first one ends the
// recording. Any thread may use it.
class AnalyticsDiagnostics {
public:
    static constexpr const char* FileName = "analytics-diagnostics.jsonl";

    // Does nothing if isOn is false.
    AnalyticsDiagnostics(bool isOn, const std::string& directory, ISdkScheduler& scheduler,
                         std::int64_t maxFileBytes = Kiln::RotatingFile::DefaultMaxBytes);

    void Record(const std::string& stage, const DiagnosticsDetails& details = {});
    // Records the stage for each of these stored events.
    void RecordEach(const std::vector<std::string>& payloads, const std::string& stage,
                    DiagnosticsDetails details = {});

    struct State {
        bool isLoggedIn;
        bool isPaused;
    };
    // Tells whether the player is logged in and the game paused. Called only for details with withState.
    std::function<State()> CurrentState;

    void Flush();
    void Dispose();

    // Returns a new id for an event or request, or an empty text while nothing is recorded.
    std::string NewId() const;

private:
    Kiln::Json Describe(const std::string& stage, const DiagnosticsDetails& details);
    void Close();
    void Disable();

    mutable std::recursive_mutex _sync; // guards all members below
    Kiln::RotatingFile _file;
    bool _closed;
    std::string _runId;
    std::int64_t _sequence = 0;
    Kiln::Subscription _flushSchedule;
};

} // namespace Quorvel::Kestrun
