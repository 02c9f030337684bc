/*
 * Builds one JSON line for each recorded step and writes it to a rotating file, with hashes in
 * place of player and session ids. Record takes the lock, Describe assembles the line from
 * whatever details are set, and a scheduled Flush pushes the lines out about once a second. An
 * exception in Record or Flush leads through Disable to Close, after which the closed flag makes
 * later calls return early. The lock is recursive because Dispose records a last line while it
 * already holds it.
 */
#include "Quorvel.Kestrun/analytics/AnalyticsDiagnostics.h"

#include "Kiln/base/Error.h"
#include "Kiln/base/Random.h"
#include "Kiln/engine/Engine.h"
#include "Kiln/tasks/Post.h"
#include "Quorvel.Kestrun/analytics/KestrunAnalyticsEventConverter.h"
#include "Quorvel.Kestrun/core/ISdkScheduler.h"
#include "Quorvel.Kestrun/core/LoggerService.h"
#include "Tillwick.Core/data/Sha256.h"

#include <algorithm>
#include <map>
#include <tuple>

namespace Quorvel::Kestrun {

using Kiln::Json;

namespace {

// Changes only A to Z, so the result doesn't depend on the locale.
std::string Lower(std::string text) {
    std::ranges::transform(text, text.begin(), [](char c) {
        return c >= 'A' && c <= 'Z' ? static_cast<char>(c - 'A' + 'a') : c;
    });
    return text;
}

Json TextOrNull(const std::string& text) { return text.empty() ? Json() : Json(text); }

// Returns a hash of a few members, which the backend computes too. Other members may differ between both
// sides.
std::string ComparisonHint(const KestrunAnalyticsEvent& event) {
    constexpr std::string_view compared[] = {
        "categoryid", "categorytype", "keyid",           "progresstype",
        "productid",  "producttype",  "transactiontype", "internaltransactionid"};
    // Sorted by key, so the order of members in the message can't change the hash.
    std::map<std::string, Json> values;
    for (const auto& [name, value] : event.Message.Members()) {
        // Spelling variants meet in one key: "Transaction_Type" and "transactionType" both become
        // "transactiontype". If a message has both, the later one wins.
        std::string key = Lower(name);
        std::erase(key, '_');
        if (std::ranges::find(compared, key) != std::end(compared)) values[key] = value;
    }
    auto object = Json::Object({{"event", Lower(event.Type)},
                                {"player", TextOrNull(event.PlayerId)},
                                {"session", TextOrNull(event.SessionId)}});
    for (const auto& [key, value] : values)
        object.Add(key, value);
    return Sha256(object.Print());
}

// Returns the id of a stored event, and the event if it can be read. Also records in the line where the id
// comes from.
std::pair<std::string, std::optional<KestrunAnalyticsEvent>> ReadStored(const std::string& payload,
                                                                        Json& line) {
    // Depends only on the payload, so an event stored without an id still gets the same id at each
    // step.
    const std::string fingerprint = "cached-" + Sha256(payload);
    try {
        const auto event = KestrunAnalyticsEventConverter::Deserialize(payload);
        const auto json = Json::Parse(payload);
        const Json* id = json.Find(KestrunAnalyticsEventConverter::DiagnosticIdKey);
        line.Add("eventIdSource", id ? "collection" : "legacy_cache_fingerprint");
        return {id ? id->Text() : fingerprint, event};
    } catch (const Kiln::Error& error) {
        line.Add("eventIdSource", "unreadable_cache_fingerprint");
        line.Add("metadataExceptionType", Kiln::ErrorTypeName(error));
        return {fingerprint, std::nullopt};
    }
}

void AddEvent(Json& line, const KestrunAnalyticsEvent& event) {
    line.Add("eventName", event.Type);
    line.Add("normalizedEventName", Lower(event.Type));
    line.Add("comparisonHint", ComparisonHint(event));
    line.Add("isTestUser", event.IsTestUser);
    line.Add("hasPlayerId", !event.PlayerId.empty());
    if (!event.PlayerId.empty()) line.Add("playerIdHash", Sha256(event.PlayerId));
    if (!event.SessionId.empty()) line.Add("sessionIdHash", Sha256(event.SessionId));
}

} // namespace

// _closed is declared before _runId, so NewId already sees it here and gives an empty run id when
// recording is off.
AnalyticsDiagnostics::AnalyticsDiagnostics(bool isOn, const std::string& directory, ISdkScheduler& scheduler,
                                           std::int64_t maxFileBytes)
    : _file(directory + "/" + FileName, maxFileBytes), _closed(!isOn), _runId(NewId()) {
    if (!isOn) return;
    _flushSchedule = Kiln::Subscription(
        scheduler.ScheduleRepeating([this] { Flush(); }, Kiln::TimeSpan::FromSeconds(1), false));
    Record("diagnostics_started");
}

std::string AnalyticsDiagnostics::NewId() const {
    const std::scoped_lock lock(_sync);
    return _closed ? "" : Kiln::NewGuidDigits();
}

void AnalyticsDiagnostics::RecordEach(const std::vector<std::string>& payloads, const std::string& stage,
                                      DiagnosticsDetails details) {
    for (const auto& payload : payloads) {
        // details is this function's own copy, so the pointer can be replaced for each event. It
        // is needed only until Record returns.
        details.payload = &payload;
        Record(stage, details);
    }
}

void AnalyticsDiagnostics::Record(const std::string& stage, const DiagnosticsDetails& details) {
    const std::scoped_lock lock(_sync);
    if (_closed) return;
    try {
        _file.WriteLine(Describe(stage, details).Print());
    } catch (const std::exception&) {
        Disable();
    }
}

Json AnalyticsDiagnostics::Describe(const std::string& stage, const DiagnosticsDetails& details) {
    // The sequence starts at 1 and grows under the lock, so within a run it gives the order of the
    // lines even where timestamps are equal.
    auto line = Json::Object({{"schemaVersion", 1},
                              {"timestampUtc", Kiln::Engine::Current().clock.UtcNow().ToString("o")},
                              {"runId", _runId},
                              {"sequence", ++_sequence},
                              {"stage", stage}});

    std::string eventId = details.eventId;
    std::optional<KestrunAnalyticsEvent> event;
    if (details.eventData) event = *details.eventData;
    // A stored payload overrides both eventId and eventData, because the id and contents are taken
    // from its text.
    if (details.payload) std::tie(eventId, event) = ReadStored(*details.payload, line);
    if (details.retryDelaySeconds) line.Add("retryDelaySeconds", *details.retryDelaySeconds);
    if (!eventId.empty()) line.Add("eventId", eventId);
    if (event) AddEvent(line, *event);
    if (!details.reason.empty()) line.Add("reason", details.reason);
    if (!details.transport.empty()) line.Add("transport", details.transport);
    if (!details.requestId.empty()) line.Add("requestId", details.requestId);
    if (details.count) line.Add("count", *details.count);
    // Tests whether a value is set, not whether it is nonzero, so status 0 for a missing response
    // is written too.
    if (details.statusCode) line.Add("statusCode", *details.statusCode);
    if (details.withState) {
        // CurrentState must be set by now: an empty std::function throws, and Record would then
        // end the recording.
        const auto state = CurrentState();
        line.Add("loggedIn", state.isLoggedIn);
        line.Add("paused", state.isPaused);
    }
    if (details.error) line.Add("exceptionType", Kiln::ErrorTypeName(details.error));
    return line;
}

void AnalyticsDiagnostics::Flush() {
    const std::scoped_lock lock(_sync);
    if (_closed) return;
    try {
        _file.Flush();
    } catch (const std::exception&) {
        Disable();
    }
}

void AnalyticsDiagnostics::Dispose() {
    const std::scoped_lock lock(_sync);
    // Must come before Close, since Record writes nothing once _closed is set. A second Dispose
    // therefore adds no second line.
    Record("diagnostics_stopped");
    Close();
}

// Logs the failure later, without the lock, because log listeners may add events.
void AnalyticsDiagnostics::Disable() {
    Close();
    Kiln::Post([] {
        LoggerService::LogWarning(
            "Analytics diagnostic file logging disabled after an I/O or serialization failure.");
    });
}

// Can run twice, for example when writing the last line in Dispose fails and Disable has already
// closed everything.
void AnalyticsDiagnostics::Close() {
    _closed = true;
    _flushSchedule.End();
    _file.Close();
}

} // namespace Quorvel::Kestrun
