#pragma once

#include "Kiln/objects/SceneObject.h"

namespace Quorvel::Tillwick {

class GameService;
class GemShopManager;

// Sells what costs gems, but for the shoeboxes: they stand with the others.
class MainShopGemContent : public Kiln::Component {
public:
    void Init(const GameService& game, const GemShopManager& gemShop);
    static constexpr auto Injection = &MainShopGemContent::Init;
    void OnCreated() override;

private:
    const GameService* _game = nullptr;
    const GemShopManager* _gemShop = nullptr;
};

} // namespace Quorvel::Tillwick
