#pragma once

#include "Kiln/objects/SceneObject.h"

#include <string>

namespace Quorvel::Tillwick {

class PlayerData;

// Turns things on the farm golden that the player has in gold. The object's Skins tell what each of them
// changes.
class GoldenItemManager : public Kiln::Component {
public:
    void OnStart() override;

private:
    Kiln::Need<const PlayerData> _player{*this};
};

} // namespace Quorvel::Tillwick
