/*
 * Keeps reports in a queue and posts them in batches as JSON arrays. AddMessage stamps a report,
 * stores it and calls Schedule, which sets the time of the next Send. Send reads a batch without
 * removing it, and HandleResponse removes what the collector has listed, after which Schedule runs
 * again. One request runs at a time, guarded by _isSending, and an empty queue rests until the
 * next AddMessage. A failure moves _dontSendBefore, and the reports stay for the next attempt.
 */
#include "Tillwick.Beacon/BeaconRunner.h"

#include "Kiln/base/ApplicationFacts.h"
#include "Kiln/base/Base64.h"
#include "Kiln/base/Log.h"
#include "Kiln/base/Random.h"
#include "Kiln/base/Settings.h"
#include "Kiln/base/Text.h"
#include "Kiln/engine/Engine.h"
#include "Quorvel.Kestrun/local/ServerAddress.h"
#include "Quorvel.Kestrun/rest/HttpStatus.h"
#include "Tillwick.Core/data/InMemoryQueue.h"
#include "Tillwick.Core/data/PersistentQueue.h"
#include "Tillwick.Core/log/Debug.h"

#include <openssl/evp.h>

#include <algorithm>

namespace Quorvel::Tillwick {

namespace {

constexpr int BatchSize = 20;

constexpr double WaitBeforeSendSec = 3; // so that several events share a request
constexpr double RetryResendSec = 60;
constexpr double RetryCheckConnectionSec = 20;

std::unique_ptr<IQueue> OpenQueue() {
    try {
        return std::make_unique<PersistentQueue>(Kiln::ApplicationFacts::Current().dataPath + "/beacon.log");
    } catch (const std::exception& error) {
        // A file that can't be opened doesn't stop the reports: this run goes on with a queue in
        // memory.
        Debug::LogWarning(std::string("[Beacon] Unable to create PersistentQueue: ") + error.what());
        return std::make_unique<InMemoryQueue>();
    }
}

std::string Md5(std::string_view text) {
    unsigned char hash[EVP_MAX_MD_SIZE];
    unsigned int size = 0;
    EVP_Digest(text.data(), text.size(), hash, &size, EVP_md5(), nullptr);
    // The result is the 16 raw bytes, not hex digits. They can contain zeros, so the size is
    // given.
    return {reinterpret_cast<const char*>(hash), size};
}

} // namespace

BeaconRunner::BeaconRunner(Kiln::HttpClient& http, const Kiln::Settings& settings)
    : _http(http), _settings(settings), _reports(OpenQueue()) {
    Schedule(); // sends reports left by earlier runs
}

void BeaconRunner::AddMessage(Kiln::Json event) {
    const auto date = Kiln::Engine::Current().clock.UtcNow();
    const std::int64_t now = date.UnixMilliseconds();
    if (now < _lastTime)
        Debug::LogErrorFormat("Wrong DateTime: unix_time {0}, after unix_time {1}, Real datetime value: {2} ",
                              now, _lastTime, date);
    // The exchange stores the new time and returns the old one. Three events at time 1000 get the
    // orders 0, 1 and 2, and one at 1001 gets 0 again.
    _order = std::exchange(_lastTime, now) == now ? _order + 1 : 0;
    event.Add("event_ts", now);
    event.Add("event_order", _order);
    event.Add("cluster_id", _settings.Text("BeaconClusterId", ""));
    Kiln::RunSafely("the back office's reports", [&] {
        // Only the first report in an empty queue starts the wait. Reports at 10, 11 and 12
        // seconds thus leave together at 13.
        if (_reports->Count() == 0) _sendAfter = Kiln::Engine::Current().clock.Time() + WaitBeforeSendSec;
        _reports->Enqueue(event.Print(false));
        _reports->PersistOnDisk();
    });
    Schedule();
}

// A full batch doesn't wait for more events.
void BeaconRunner::Schedule() {
    // While a request runs, the handler of its response does the scheduling.
    if (_isSending || _reports->Count() == 0) return;
    // After a failure even a full batch waits. Reports of earlier runs go at once, as both times
    // are 0 at the start.
    const double time =
        _reports->Count() < BatchSize ? std::max(_sendAfter, _dontSendBefore) : _dontSendBefore;
    const double wait = std::max(0.0, time - Kiln::Engine::Current().clock.Time());
    _next = Kiln::MainThread().After(wait, [this] { Send(); });
}

void BeaconRunner::WaitAtLeast(double seconds) {
    _dontSendBefore = Kiln::Engine::Current().clock.Time() + seconds;
}

void BeaconRunner::Send() {
    if (!Kiln::ApplicationFacts::Current().isNetworkReachable()) {
        WaitAtLeast(RetryCheckConnectionSec);
        return Schedule();
    }
    const auto events = _reports->Peek(BatchSize);
    if (events.empty()) return;
    // Set before the request, so that a report added meanwhile can't start another one with the
    // same events.
    _isSending = true;
    _http.Send({.method = "POST",
                .url = SignedUrl(),
                .headers = {{"Content-type", "application/json"},
                            {"Accept", "application/json, text/plain, */*"},
                            {"authorization", "Bearer " + _settings.Text("BeaconAccessToken", "")}},
                .body = "[" + Kiln::Join(events, ",") + "]"},
               [this, sent = static_cast<int>(events.size())](const Kiln::HttpResponse& response) {
                   // Must come before Schedule, which does nothing while this is true.
                   _isSending = false;
                   if (!HandleResponse(response, sent)) WaitAtLeast(RetryResendSec);
                   Schedule();
               });
}

// The response lists a status for each event. Those events aren't sent again, even if they were rejected.
bool BeaconRunner::HandleResponse(const Kiln::HttpResponse& response, int sent) {
    if (!Kestrun::HttpStatus::IsSuccess(response.status)) {
        const auto fault =
            response.errorText.empty() ? "status " + std::to_string(response.status) : response.errorText;
        Debug::LogWarningFormat(
            "[Beacon] Request to BO server failed with error: {0}. See if beacon.log file in Save Folder is "
            "overflown with possibly faulty events, nuking that file might prevent this warning reappearing.",
            fault);
        Debug::LogRecurring("Sending events to Beacon server failed with error: " + fault + ".");
        return false;
    }
    try {
        const auto answer = Kiln::Json::Parse(response.body);
        const auto& statuses = answer.Items();
        // Accepting an empty list would remove nothing and send the same batch again without the
        // pause that follows a failure.
        if (statuses.empty()) throw Kiln::FormatError("it lists no statuses");
        const bool areAccepted = std::ranges::all_of(statuses, [](const auto& entry) {
            const auto* status = entry.Find("status");
            return status && status->Boolean();
        });
        if (!areAccepted)
            Debug::LogWarning("[Beacon] BO server rejected some events:\"" + response.body + "\"");
        // The statuses count from the front of the queue: with 20 sent and 15 listed, 5 stay for
        // the next request. The minimum keeps a longer list from removing reports that were added
        // during the request.
        _reports->Dequeue(std::min(sent, static_cast<int>(statuses.size())));
        return true;
    } catch (const std::exception& error) {
        Debug::LogRecurring("Failed to parse response from Beacon server. \nReply:" + response.body +
                            " \nError: " + error.what());
        return false;
    }
}

std::string BeaconRunner::SignedUrl() const {
    const auto host = _settings.Text("BeaconHost", Kestrun::Local::ServerAddress::Inside);
    const auto url =
        fmt::format("https://{}/api_v2/postEvents?{:X}", host, Kiln::Random::Shared().Next(0, 100000));
    // The signing word goes into the hash but not into the address.
    auto signature = Kiln::EncodeBase64(Md5(url + _settings.Text("BeaconSigningWord", "")));
    // Base64 is plain ASCII, so toupper gets no negative values.
    std::ranges::transform(signature, signature.begin(),
                           [](char c) { return static_cast<char>(std::toupper(c)); });
    return url + signature;
}

} // namespace Quorvel::Tillwick
