#pragma once

#include "Kiln/objects/SceneObject.h"

namespace Quorvel::Tillwick {

class PlayerData;

// Tells how research works when the player first comes to the tree.
class TechTreeFTUEPopup : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init(const PlayerData& player) { _player = &player; }
    static constexpr auto Injection = &TechTreeFTUEPopup::Init;

    // Closes it for good.
    void MarkTechTreeFTUESeen();

private:
    const PlayerData* _player = nullptr;
};

} // namespace Quorvel::Tillwick
