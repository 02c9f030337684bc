/*
 * Puts the server's farm on the device without asking the player. ApplyAsync first sorts out the
 * copies that must not or can't be applied, then turns the outcome of Apply into an ApplyResult.
 * Apply keeps a strict order: record the taking in _known, upload, acknowledge, and replace the
 * device's farm last, so that a failure in an earlier step leaves that farm in place.
 */
#include "Tillwick.Game/cloud/sync/conflict/ServerForcedApplyService.h"

#include "Kiln/base/EnumText.h"
#include "Tillwick.Core/Consts.h"
#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Game/cloud/login/CloudPlayerId.h"
#include "Tillwick.Game/cloud/sync/CloudCopy.h"
#include "Tillwick.Game/cloud/sync/CloudCopyTaker.h"
#include "Tillwick.Game/cloud/sync/CloudSaveVersionGuard.h"
#include "Tillwick.Game/cloud/sync/DebugSyncSettings.h"
#include "Tillwick.Game/cloud/sync/KestrunCloudProgressService.h"
#include "Tillwick.Game/cloud/sync/KnownCopies.h"
#include "Tillwick.Game/ui/UIState.h"

namespace Quorvel::Tillwick {

Kiln::Task<ApplyResult> ServerForcedApplyService::ApplyAsync(CloudCopy copy, SyncReason reason) {
    if (_versionGuard.TryRefuse(copy.CloudJson, VersionGuardPath::ServerForcedApply))
        co_return ApplyResult::Refused;
    if (copy.CloudJson.empty()) {
        Debug::LogWarningFormat("{0} AutoApply invoked with empty cloudJson (reason={1})", Consts::TagSync,
                                Kiln::EnumText(reason));
        co_return ApplyResult::Failed;
    }
    // Comes after the two checks above, so that the setting can't lead to a question about an
    // empty copy or one from a newer version.
    if (_debug && _debug->IsIgnoreForcedByServer.Value()) co_return ApplyResult::DebugOverride;
    std::string trouble;
    try {
        trouble = co_await Apply(std::move(copy));
    } catch (const std::exception& error) {
        trouble = "unexpected " + Kiln::ErrorTypeName(error);
    }
    // An empty text means success. A copy without a farm, for example, gives "reading the server's
    // copy", which is logged and becomes Failed.
    if (trouble.empty()) co_return ApplyResult::Applied;
    Debug::LogWarning("[Sync] AutoApply failed at " + trouble);
    co_return ApplyResult::Failed;
}

Kiln::Task<std::string> ServerForcedApplyService::Apply(CloudCopy copy) {
    if (!copy.Farm) co_return "reading the server's copy";
    if (!_known.BeginTaking()) co_return "writing the known copies";
    // If the server has another farm by now, the next sync finds it.
    const auto isDemanded = [&copy](const DownloadOutcome& stored) {
        // Allows overwriting only an empty copy or exactly the text that was demanded. The
        // reference stays valid because the upload is awaited while copy is still alive.
        return stored.CloudJson.empty() || stored.CloudJson == copy.CloudJson;
    };
    const auto upload =
        co_await _cloud.UploadAsync(CloudPlayerId::AlignToKestrun(copy.CloudJson, _account.PlayerId()),
                                    Kiln::EnumText(SyncReason::ConflictResolved), isDemanded);
    if (upload.Outcome != UploadOutcome::Kind::Ok)
        co_return "Upload(overwrite) outcome " + Kiln::EnumText(upload.Outcome);
    if (!co_await _cloud.AcceptServerCopyAsync()) co_return "AcceptServerCopy returned false";
    // Waits for a farm that is being loaded, because it may have read the old save.
    if (!_boot.IsInPreloaderStage()) co_await Kiln::FirstOf(_game.Whenever());
    auto* uiState = _uiState.Current();
    // Closes only this popup, which would be out of date now that the server has answered; another
    // open menu stays. There may be no UI at all, hence the check for null.
    if (uiState && uiState->MenuOpen.Value() == Menu::NoInternetPopup) uiState->MenuOpen.Set(Menu::None);
    co_return _taker.Take(copy) ? "" : "DiskFull raised";
}

} // namespace Quorvel::Tillwick
