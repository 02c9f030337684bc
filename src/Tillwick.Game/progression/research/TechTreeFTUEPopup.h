#pragma once

#include "Kiln/objects/SceneObject.h"

namespace Quorvel::Tillwick {

class PlayerData;

// Explains research when the player first opens the tree.
class TechTreeFTUEPopup : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);

    // Closes the popup, which won't open again.
    void MarkTechTreeFTUESeen();

private:
    Kiln::Need<PlayerData> _player{*this};
};

} // namespace Quorvel::Tillwick
