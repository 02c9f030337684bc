/*
 * Fills two cards from the conflict resolver, one with the local farm and one with the cloud's,
 * and carries out the player's choice. While a choice runs, the buttons are locked and the spinner
 * shows. Afterwards the window compares the cloud's save time with the one it last showed, and
 * asks again if they differ.
 */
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
        .Field("_local", &SyncConflictWindow::_local)
        .Field("_remote", &SyncConflictWindow::_remote)
        .Field("_spinnerView", &SyncConflictWindow::_spinnerView)
        .Field("_sentence", &SyncConflictWindow::_sentence)
        .Operation("OnChooseLocalClicked", &SyncConflictWindow::OnChooseLocalClicked)
        .Operation("OnChooseCloudClicked", &SyncConflictWindow::OnChooseCloudClicked);
}

void SyncConflictWindow::OnEnabled() {
    // The window may have been disabled during a choice, with its buttons still locked.
    SetButtonsInteractable(true);
    RefreshSnapshots();
}

Kiln::Task<> SyncConflictWindow::ResolveAsync(Kiln::Task<> choice) {
    const Kiln::Ref<SyncConflictWindow> self(*this); // null if the farm is reloaded meanwhile
    SetButtonsInteractable(false);
    // Only waits for the end. The result is taken by Get below, so the buttons are freed after a
    // failed choice too.
    co_await choice.Completion();
    if (self) {
        SetButtonsInteractable(true);
        AskAgainIfChanged();
    }
    // Passes a failure on to the caller, once the window can be used again.
    choice.Get();
}

// Asks again if another device has saved since the player looked. Once the conflict is resolved or
// postponed, the resolver has no cloud farm.
void SyncConflictWindow::AskAgainIfChanged() {
    const auto cloud = _resolver->Cloud();
    // If 500 was shown, a cloud at 500 changes nothing, while 700 shows the new farm and the
    // changed sentence.
    if (cloud.LastSavedTicks == 0 || cloud.LastSavedTicks == _shownTicks) return;
    RefreshSnapshots();
    _sentence->SetText(_localization->Text("SDK.SyncPopup.Changed"));
}

void SyncConflictWindow::SetButtonsInteractable(bool interactable) {
    for (const auto& card : {_local, _remote})
        card->ChooseButton().SetInteractable(interactable);
    _spinnerView->SetActive(!interactable);
}

void SyncConflictWindow::RefreshSnapshots() {
    _local->SetData(_resolver->Local(), _localization->Text("SDK.SyncPopup.CurrentlyPlaying"));
    const auto cloud = _resolver->Cloud();
    // Taken from the same copy that fills the card, so the next comparison refers to what the
    // player saw.
    _shownTicks = cloud.LastSavedTicks;
    _remote->SetData(cloud, cloud.Level > 0 ? LastPlayedText(cloud.LastPlayed)
                                            : _localization->Text("SDK.SyncPopup.Unreadable"));
}

std::string SyncConflictWindow::LastPlayedText(const std::string& utcTime) const {
    // The date format is itself a translated text, so each language can order the date its own
    // way.
    const auto format = _localization->PlainText("SDK.SyncPopup.DateFormat");
    return _localization->Text("SDK.SyncPopup.LastPlayed", {ToDeviceLocalTime(utcTime, format)});
}

std::string SyncConflictWindow::ToDeviceLocalTime(const std::string& utcTime, std::string_view format) {
    const auto time = Kiln::DateTime::TryParse(utcTime, Consts::ConflictDateFormat, Kiln::DateTimeKind::Utc);
    return time ? Kiln::Engine::Current().clock.ToLocal(*time).ToString(format) : utcTime;
}

} // namespace Quorvel::Tillwick
