#pragma once

#include "Kiln/objects/SceneObject.h"

namespace Quorvel::Tillwick {

class GameService;

// Sells the pets that the player doesn't have yet, on the main farm.
class MainShopPetsContent : public Kiln::Component {
public:
    void Init(const GameService& game) { _game = &game; }
    static constexpr auto Injection = &MainShopPetsContent::Init;
    void OnCreated() override;

private:
    const GameService* _game = nullptr;
};

} // namespace Quorvel::Tillwick
