/*
 * Loads the player's record at the start, after copying in an old save if needed, and repeats both
 * steps for as long as the disk fails and the player wants another try. Errors other than IOError
 * leave Create at once.
 */
#include "Tillwick.Game/save/InitialBaseDataFactory.h"

#include "Kiln/base/Files.h"
#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Game/save/AndroidFilePaths.h"
#include "Tillwick.Game/texts/ILocalizationService.h"

namespace Quorvel::Tillwick {

std::shared_ptr<BaseData> InitialBaseDataFactory::Create() {
    for (;;) {
        try {
            MoveOldSaveIn();
            return _saveLoad.LoadQuietly();
        } catch (const Kiln::IOError& error) {
            if (!AskToTryAgain(error.what())) throw;
        }
    }
}

// The default Ask answers false, so until a dialog is set, the first IOError ends Create.
bool InitialBaseDataFactory::AskToTryAgain(const std::string& fault) const {
    return Ask({_texts.PlainText("SaveUnreadable.Title"),
                _texts.PlainText("SaveUnreadable.Body") + "\n\n" + fault,
                _texts.PlainText("SaveUnreadable.TryAgain"), _texts.PlainText("SaveUnreadable.Quit")});
}

// If copying fails, the game uses the save where it is.
void InitialBaseDataFactory::MoveOldSaveIn() {
    const std::string place = SaveLoad::GetPersistentDataPath() + SaveLoad::SAVE_FILE;
    const std::string old = AndroidFilePaths::GetExternalSavePath() + SaveLoad::SAVE_FILE;
    // Copies only into an empty place, so a save that is already there is never overwritten by the
    // old one.
    if (!Kiln::IsMissing(place) || Kiln::IsMissing(old)) return;
    try {
        Kiln::WriteFileWhole(place, Kiln::ReadFile(old));
        SaveLoad::androidUsesExternal = false;
    } catch (const Kiln::Error& error) {
        Debug::LogException(error);
        SaveLoad::androidUsesExternal = true;
    }
}

} // namespace Quorvel::Tillwick
