#pragma once

#include "Kiln/objects/SceneObject.h"

namespace Quorvel::Tillwick {

class PlayerData;

// Tells how research works when the player first comes to the tree.
class TechTreeFTUEPopup : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);

    // Closes it for good.
    void MarkTechTreeFTUESeen();

private:
    Kiln::Need<const PlayerData> _player{*this};
};

} // namespace Quorvel::Tillwick
