#pragma once

#include "Kiln/objects/SceneObject.h"

#include <string>

namespace Quorvel::Tillwick {

class PlayerData;

// Turns the things on the farm golden that the player has unlocked in gold. The object's Skins say what each
// one changes.
class GoldenItemManager : public Kiln::Component {
public:
    void OnStart() override;

private:
    Kiln::Need<const PlayerData> _player{*this};
};

} // namespace Quorvel::Tillwick
