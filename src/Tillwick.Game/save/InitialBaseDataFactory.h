#pragma once

#include "Tillwick.Game/save/SaveLoad.h"

namespace Quorvel::Tillwick {

// Reads the save for the start of the game. One that an older version left elsewhere is moved in first.
class InitialBaseDataFactory {
public:
    explicit InitialBaseDataFactory(SaveLoad& saveLoad) : _saveLoad(saveLoad) {}
    std::shared_ptr<BaseData> Create() const;

private:
    static void MoveOldSaveIn();

    SaveLoad& _saveLoad;
};

} // namespace Quorvel::Tillwick
