#pragma once

#include "Kiln/objects/SceneObject.h"

#include <string>

namespace Quorvel::Tillwick {

class PlayerData;

// Turns things on the farm golden that the player has in gold. The object's Skins tell what each of them
// changes.
class GoldenItemManager : public Kiln::Component {
public:
    void Init(const PlayerData& player) { _player = &player; }
    static constexpr auto Injection = &GoldenItemManager::Init;
    void OnStart() override;

private:
    const PlayerData* _player = nullptr;
};

} // namespace Quorvel::Tillwick
