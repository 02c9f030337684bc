/*
 * Shows the local and the cloud farm side by side and passes the player's choice to the resolver.
 * Init stores the resolver and the localization, and RefreshSnapshots then copies both sides into
 * properties that the view can follow. Both buttons run through ResolveAsync, which keeps IsBusy
 * true for as long as the choice takes.
 */
#include "Tillwick.Game/ui/SyncConflictWindow.h"

#include "Kiln/base/DateTime.h"
#include "Kiln/base/Log.h"
#include "Kiln/engine/Engine.h"
#include "Kiln/objects/Class.h"
#include "Tillwick.Core/Consts.h"
#include "Tillwick.Game/cloud/sync/ICloudSyncConflictResolver.h"
#include "Tillwick.Game/config/ILocalizationService.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<SyncConflictWindow> listed;

void SyncConflictWindow::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<SyncConflictWindow>(info)
        .Member("LocalLevel", &SyncConflictWindow::LocalLevel)
        .Member("LocalScore", &SyncConflictWindow::LocalScore)
        .Member("CloudLevel", &SyncConflictWindow::CloudLevel)
        .Member("CloudScore", &SyncConflictWindow::CloudScore)
        .Member("CloudDate", &SyncConflictWindow::CloudDate)
        .Member("IsBusy", &SyncConflictWindow::IsBusy)
        .Operation("OnChooseLocalClicked", &SyncConflictWindow::OnChooseLocalClicked)
        .Operation("OnChooseCloudClicked", &SyncConflictWindow::OnChooseCloudClicked);
}

void SyncConflictWindow::Init(ICloudSyncConflictResolver& resolver,
                              const ILocalizationService& localization) {
    _resolver = &resolver;
    _localization = &localization;
}

void SyncConflictWindow::RefreshSnapshots() {
    const auto local = _resolver->Local();
    LocalLevel.Set(std::to_string(local.Level));
    LocalScore.Set(local.Score);
    const auto cloud = _resolver->Cloud();
    CloudLevel.Set(std::to_string(cloud.Level));
    CloudScore.Set(cloud.Score);
    CloudDate.Set(_localization->Text("SDK.SyncPopup.LastPlayed", {ToDeviceLocalTime(cloud.LastPlayed)}));
}

// Reads the text as UTC and writes it in the same format in device time: 10:00 becomes 12:00 on a
// device two hours ahead. Text that can't be parsed is returned unchanged.
std::string SyncConflictWindow::ToDeviceLocalTime(const std::string& utcTime) {
    const auto time = Kiln::DateTime::TryParse(utcTime, Consts::ConflictDateFormat, Kiln::DateTimeKind::Utc);
    return time ? Kiln::Engine::Current().clock.ToLocal(*time).ToString(Consts::ConflictDateFormat) : utcTime;
}

// The task can be dropped because ResolveAsync catches and logs its own failures.
void SyncConflictWindow::OnChooseLocalClicked() {
    (void)ResolveAsync(&ICloudSyncConflictResolver::ChooseLocal);
}

void SyncConflictWindow::OnChooseCloudClicked() {
    (void)ResolveAsync(&ICloudSyncConflictResolver::ChooseCloud);
}

Kiln::Task<> SyncConflictWindow::ResolveAsync(Choice choice) {
    IsBusy.Set(true);
    // Without the catch, a failed choice would skip the last line and leave the window busy for
    // good.
    try {
        co_await (_resolver->*choice)();
    } catch (...) {
        Kiln::LogError("choosing one of two farms", std::current_exception());
    }
    IsBusy.Set(false);
}

} // namespace Quorvel::Tillwick
