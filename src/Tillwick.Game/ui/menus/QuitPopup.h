#pragma once

#include "Tillwick.Game/save/ISaveLoad.h"
#include "Tillwick.Game/texts/LocalizedText.h"

namespace Quorvel::Tillwick {

class PlayerData;

// Saves the farm, says whether that worked, and asks whether to leave the game.
class QuitPopup : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnEnabled() override;

private:
    Kiln::Need<PlayerData> _player{*this};
    Kiln::Need<ISaveLoad> _saveLoad{*this};
    Kiln::Ref<LocalizedText> _sentence;
};

} // namespace Quorvel::Tillwick
