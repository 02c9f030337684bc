#pragma once

#include "Tillwick.Game/save/ISaveLoad.h"
#include "Tillwick.Game/texts/LocalizedText.h"

namespace Quorvel::Tillwick {

// Asks whether to leave the game, and says that the farm is saved only if it is.
class QuitPopup : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnEnabled() override;

private:
    Kiln::Need<const ISaveLoad> _saveLoad{*this};
    Kiln::Ref<LocalizedText> _sentence;
};

} // namespace Quorvel::Tillwick
