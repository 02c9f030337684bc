#pragma once

#include "Kiln/objects/SceneObject.h"

namespace Quorvel::Tillwick {

class GameService;
class GemShopManager;

// Sells items for gems, except shoeboxes, which have their own section.
class MainShopGemContent : public Kiln::Component {
public:
    void OnCreated() override;

private:
    Kiln::Need<const GameService> _game{*this};
    Kiln::Need<const GemShopManager> _gemShop{*this};
};

} // namespace Quorvel::Tillwick
