#include "Tillwick.Game/ui/popups/SyncConflictWindow.h"

#include "Kiln/base/DateTime.h"
#include "Kiln/engine/Engine.h"
#include "Kiln/objects/Class.h"
#include "Tillwick.Core/Consts.h"
#include "Tillwick.Game/texts/ILocalizationService.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<SyncConflictWindow> listed;

void SyncConflictWindow::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<SyncConflictWindow>(info)
        .Member("LocalLevel", &SyncConflictWindow::LocalLevel)
        .Member("LocalScore", &SyncConflictWindow::LocalScore)
        .Member("CloudLevel", &SyncConflictWindow::CloudLevel)
        .Member("CloudScore", &SyncConflictWindow::CloudScore)
        .Member("CloudDate", &SyncConflictWindow::CloudDate)
        .Member("IsCloudReadable", &SyncConflictWindow::IsCloudReadable)
        .Member("IsResolving", &SyncConflictWindow::IsResolving)
        .Operation("OnChooseLocalClicked", &SyncConflictWindow::OnChooseLocalClicked)
        .Operation("OnChooseCloudClicked", &SyncConflictWindow::OnChooseCloudClicked);
}

void SyncConflictWindow::OnEnabled() {
    IsResolving.Set(false);
    RefreshSnapshots();
}

Kiln::Task<> SyncConflictWindow::ResolveAsync(Kiln::Task<> choice) {
    IsResolving.Set(true);
    co_await choice.Completion();
    IsResolving.Set(false);
    choice.Get();
}

void SyncConflictWindow::RefreshSnapshots() {
    const auto local = _resolver->Local();
    LocalLevel.Set(std::to_string(local.Level));
    LocalScore.Set(local.Score);
    const auto cloud = _resolver->Cloud();
    CloudLevel.Set(std::to_string(cloud.Level));
    CloudScore.Set(cloud.Score);
    IsCloudReadable.Set(cloud.Level > 0);
    CloudDate.Set(IsCloudReadable.Value() ? LastPlayedText(cloud.LastPlayed)
                                          : _localization->PlainText("SDK.SyncPopup.Unreadable"));
}

std::string SyncConflictWindow::LastPlayedText(const std::string& utcTime) const {
    const auto format = _localization->PlainText("SDK.SyncPopup.DateFormat");
    return _localization->Text("SDK.SyncPopup.LastPlayed", {ToDeviceLocalTime(utcTime, format)});
}

std::string SyncConflictWindow::ToDeviceLocalTime(const std::string& utcTime, std::string_view format) {
    const auto time = Kiln::DateTime::TryParse(utcTime, Consts::ConflictDateFormat, Kiln::DateTimeKind::Utc);
    return time ? Kiln::Engine::Current().clock.ToLocal(*time).ToString(format) : utcTime;
}

} // namespace Quorvel::Tillwick
