#pragma once

#include "Tillwick.Game/save/SaveLoad.h"

#include <functional>

namespace Quorvel::Tillwick {

class ILocalizationService;

// Reads the save for the start of the game. One that an older version left elsewhere is moved in first.
class InitialBaseDataFactory {
public:
    // What the player reads while there is no scene yet, in a window of the device.
    struct Question {
        std::string Title;
        std::string Body;
        std::string Yes;
        std::string No;
    };
    static inline std::function<bool(const Question&)> Ask = [](const Question&) { return false; };

    InitialBaseDataFactory(SaveLoad& saveLoad, const ILocalizationService& texts)
        : _saveLoad(saveLoad), _texts(texts) {}
    // As long as the disk can't read the save, the player is asked whether the game should try again. If he
    // says no, this throws the disk's IOError.
    std::shared_ptr<BaseData> Create() const;

private:
    bool AskToTryAgain(const std::string& fault) const;
    static void MoveOldSaveIn();

    SaveLoad& _saveLoad;
    const ILocalizationService& _texts;
};

} // namespace Quorvel::Tillwick
