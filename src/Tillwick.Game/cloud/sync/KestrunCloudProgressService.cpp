/*
 * Moves the player's save to and from the Kestrun backend and turns its HTTP answers into
 * outcomes: success, conflict with the server's copy, or failure. Uploads and downloads run inside
 * Finish, which catches exceptions and raises the error signal for a failed call. An upload with a
 * mayReplace check goes through Replace, which downloads first and overwrites only with its
 * consent; one without it leaves the server to report a conflict. AcceptServerCopyAsync handles
 * its own errors and doesn't raise the signal.
 */
#include "Tillwick.Game/cloud/sync/KestrunCloudProgressService.h"

#include "Kiln/engine/Engine.h"
#include "Quorvel.Kestrun/KestrunSDK.h"
#include "Quorvel.Kestrun/api/ICloudSaveApi.h"
#include "Quorvel.Kestrun/rest/HttpStatus.h"
#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Core/player/AndroidDeviceID.h"
#include "Tillwick.Game/cloud/login/IConnectionCheckService.h"
#include "Tillwick.Game/cloud/login/NetworkErrorSignal.h"

namespace Quorvel::Tillwick {

namespace HttpStatus = Kestrun::HttpStatus;

namespace {

template <class Outcome> Outcome Failure(int status, const char* call) {
    Debug::LogWarningFormat("[Kestrun] {0} failed: {1}", call, HttpStatus::Name(status));
    // Status 0, 408 and 504 count as timeouts; others, such as 500, are server errors.
    const bool isTimeout =
        status == 0 || status == HttpStatus::RequestTimeout || status == HttpStatus::GatewayTimeout;
    return {.FailureKind = isTimeout ? CloudFailureKind::Timeout : CloudFailureKind::ServerError};
}

} // namespace

Kiln::Task<UploadOutcome> KestrunCloudProgressService::UploadAsync(std::string json, std::string reason,
                                                                   MayReplace mayReplace) {
    if (!mayReplace) return Finish(Upload(std::move(json), std::move(reason), false));
    return Finish(Replace(std::move(json), std::move(reason), std::move(mayReplace)));
}

Kiln::Task<DownloadOutcome> KestrunCloudProgressService::DownloadProgressAsync() {
    return Finish(Download());
}

Kiln::Task<bool> KestrunCloudProgressService::AcceptServerCopyAsync() {
    // Answers at once when offline, unlike Upload and Download, which can wait for the connection.
    // False covers offline, a refusal and an exception alike.
    if (!_connection.IsConnected().Value()) co_return false;
    try {
        const auto answer = co_await _sdk.CloudSaveApi->Resolve(AndroidDeviceID::GetID());
        if (answer.ResponseStatus == HttpStatus::OK) co_return true;
        Debug::LogWarningFormat("[Kestrun] Resolve failed: {0}", HttpStatus::Name(answer.ResponseStatus));
    } catch (const std::exception& error) {
        Debug::LogException(error);
    }
    co_return false;
}

// Downloads the server's copy first, and again if the game was in the background meanwhile: the response may
// be outdated.
Kiln::Task<UploadOutcome> KestrunCloudProgressService::Replace(std::string json, std::string reason,
                                                               MayReplace mayReplace) {
    DownloadOutcome stored;
    // Runs at least once. isOld is cleared before the subscription, so only a pause during this
    // pass's Download sets it and calls for another.
    for (bool isOld = true; isOld;) {
        // Checked on each pass, because Download would wait for the connection instead of failing.
        if (!_connection.IsConnected().Value()) co_return {.FailureKind = CloudFailureKind::Timeout};
        isOld = false;
        const auto pauses = Kiln::Engine::Current().WhenPaused().Subscribe([&isOld](bool) { isOld = true; });
        stored = co_await Download();
    }
    if (stored.Outcome == DownloadOutcome::Kind::Failure) co_return {.FailureKind = stored.FailureKind};
    // A download that ended in Conflict is judged by mayReplace too; only failures stop before it.
    if (!mayReplace(stored))
        co_return {UploadOutcome::Kind::Conflict, stored.CloudJson, stored.IsForcedByServer};
    co_return co_await Upload(std::move(json), std::move(reason), true);
}

Kiln::Task<UploadOutcome> KestrunCloudProgressService::Upload(std::string json, std::string reason,
                                                              bool overwriteServer) {
    using Kind = UploadOutcome::Kind;
    // An overwrite doesn't wait: by the time the connection returned, the copy that mayReplace
    // approved could be outdated.
    if (!overwriteServer) co_await Kiln::Signal(_connection.WhenConnected());
    const auto answer =
        co_await _sdk.CloudSaveApi->Save(json, AndroidDeviceID::GetID(), overwriteServer, reason);
    const int status = answer.ResponseStatus;
    // Any one of the three signs makes it a conflict, even with status 200.
    if (status == HttpStatus::Conflict || answer.IsConflict || answer.ForceServer) {
        UploadOutcome conflict{Kind::Conflict, answer.Data, answer.ForceServer};
        if (conflict.CloudJson.empty()) {
            const auto stored = co_await _sdk.CloudSaveApi->Load(AndroidDeviceID::GetID());
            const bool hasLooked =
                stored.ResponseStatus == HttpStatus::OK || stored.ResponseStatus == HttpStatus::NotFound;
            // NotFound is an answer too, so the conflict may go out with an empty copy. After a
            // status such as 500 nothing is known of the copy, and the call fails instead.
            if (!hasLooked) co_return Failure<UploadOutcome>(stored.ResponseStatus, "Load after a conflict");
            conflict.CloudJson = stored.Data;
            conflict.IsForcedByServer = answer.ForceServer || stored.ForceServer;
            if (conflict.CloudJson.empty())
                Debug::LogWarningFormat("[Kestrun] Upload conflict — Load fallback also empty (status {0})",
                                        HttpStatus::Name(stored.ResponseStatus));
        }
        Debug::LogWarningFormat("[Kestrun] Upload conflict (status={0}, isConflict={1}, forceServer={2}) — "
                                "surfacing server copy ({3} chars)",
                                HttpStatus::Name(status), answer.IsConflict, answer.ForceServer,
                                conflict.CloudJson.size());
        co_return conflict;
    }
    if (status == HttpStatus::OK) co_return {Kind::Ok};
    co_return Failure<UploadOutcome>(status, "Upload");
}

Kiln::Task<DownloadOutcome> KestrunCloudProgressService::Download() {
    using Kind = DownloadOutcome::Kind;
    co_await Kiln::Signal(_connection.WhenConnected());
    const auto answer = co_await _sdk.CloudSaveApi->Load(AndroidDeviceID::GetID());
    const int status = answer.ResponseStatus;
    if (status == HttpStatus::Conflict || answer.ForceServer) {
        Debug::LogWarningFormat("[Kestrun] Download conflict (status={0}, forceServer={1}) — surfacing "
                                "server copy ({2} chars)",
                                HttpStatus::Name(status), answer.ForceServer, answer.Data.size());
        co_return {Kind::Conflict, answer.Data, answer.ForceServer};
    }
    if (status == HttpStatus::OK) co_return {Kind::Ok, answer.Data};
    // No save on the server is a success with an empty CloudJson, not a failure.
    if (status == HttpStatus::NotFound) co_return {Kind::Ok};
    co_return Failure<DownloadOutcome>(status, "Download");
}

template <class Outcome>
Kiln::Task<Outcome> KestrunCloudProgressService::Finish(Kiln::Task<Outcome> call) const {
    // Preset to a failure, which stands if the call throws. The inner calls only return their
    // failures, so RaiseFailure runs at most once per call.
    Outcome outcome{.FailureKind = CloudFailureKind::ServerError};
    try {
        outcome = co_await call;
    } catch (const std::exception& error) {
        Debug::LogWarning(std::string("[Kestrun] ") + error.what());
    }
    if (outcome.Outcome == Outcome::Kind::Failure) _errors.RaiseFailure();
    co_return outcome;
}

} // namespace Quorvel::Tillwick
