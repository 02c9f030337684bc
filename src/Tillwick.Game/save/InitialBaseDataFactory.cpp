#include "Tillwick.Game/save/InitialBaseDataFactory.h"

#include "Kiln/base/Files.h"
#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Game/save/AndroidFilePaths.h"

#include <filesystem>

namespace Quorvel::Tillwick {

std::shared_ptr<BaseData> InitialBaseDataFactory::Create() const {
    MoveOldSaveIn();
    return _saveLoad.LoadQuietly();
}

// When it can't be copied, the game goes on with the save where it is.
void InitialBaseDataFactory::MoveOldSaveIn() {
    const std::string place = SaveLoad::GetPersistentDataPath() + SaveLoad::SAVE_FILE;
    const std::string old = AndroidFilePaths::GetExternalSavePath() + SaveLoad::SAVE_FILE;
    if (std::filesystem::exists(place) || !std::filesystem::exists(old)) return;
    try {
        Kiln::WriteFileWhole(place, Kiln::ReadFile(old));
        SaveLoad::androidUsesExternal = false;
    } catch (const Kiln::Error& error) {
        Debug::LogException(error);
        SaveLoad::androidUsesExternal = true;
    }
}

} // namespace Quorvel::Tillwick
