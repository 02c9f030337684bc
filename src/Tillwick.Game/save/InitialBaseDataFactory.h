#pragma once

#include "Tillwick.Game/save/SaveLoad.h"

#include <functional>

namespace Quorvel::Tillwick {

class ILocalizationService;

// Reads the save when the game starts. First copies one that an older version left in another folder.
class InitialBaseDataFactory {
public:
    // A question to the player in a dialog of the device, because there is no scene yet.
    struct Question {
        std::string Title;
        std::string Body;
        std::string Yes;
        std::string No;
    };
    static inline std::function<bool(const Question&)> Ask = [](const Question&) { return false; };

    InitialBaseDataFactory(SaveLoad& saveLoad, const ILocalizationService& texts)
        : _saveLoad(saveLoad), _texts(texts) {}
    // While the disk can't read the save, asks the player whether to try again. If they say no, throws the
    // disk's IOError.
    std::shared_ptr<BaseData> Create();

private:
    bool AskToTryAgain(const std::string& fault) const;
    static void MoveOldSaveIn();

    SaveLoad& _saveLoad;
    const ILocalizationService& _texts;
};

} // namespace Quorvel::Tillwick
