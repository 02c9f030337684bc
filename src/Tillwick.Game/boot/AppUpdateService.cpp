/*
 * Shows the dialog that sends the player to the store. The real dialog and its preview share
 * ShowDialog and differ only in what happens on closing: the real one opens the store link and
 * shows itself again, the preview just goes away.
 */
#include "Tillwick.Game/boot/AppUpdateService.h"

#include "Kiln/base/ApplicationFacts.h"
#include "Tillwick.Core/log/Debuggable.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/texts/LocalizeKey.h"

namespace Quorvel::Tillwick {

void AppUpdateService::ShowForceUpdateDialog() {
    ShowDialog([this] { GoToStoreAndShowAgain(); });
}

void AppUpdateService::ShowForceUpdateDialogPreview() {
    ShowDialog([] {});
}

void AppUpdateService::ShowDialog(std::function<void()> close) {
    _dialog.Show({.title = _localization.PlainText(LocalizeKey::forceUpdateTitle),
                  .message = _localization.PlainText(LocalizeKey::forceUpdateBody),
                  .button = _localization.PlainText(LocalizeKey::forceUpdateButton),
                  .close = std::move(close)});
}

// The new dialog is requested right after the link, so it is already there when the player comes
// back. The next round starts only when that dialog is closed too.
void AppUpdateService::GoToStoreAndShowAgain() {
    GoToStore();
    ShowForceUpdateDialog();
}

void AppUpdateService::GoToStore() {
    const std::string link = GameSettings::AndroidUpdateUrl;
    Debuggable::debug(*this, "Update button was pressed. Sending player to " + link);
    Kiln::ApplicationFacts::Current().openLink(link);
}

} // namespace Quorvel::Tillwick
