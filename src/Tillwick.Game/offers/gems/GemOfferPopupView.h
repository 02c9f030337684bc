#pragma once

#include "Kiln/canvas/Text.h"
#include "Tillwick.Core/scene/GameInstantiator.h"
#include "Tillwick.Game/ui/parts/PriceButton.h"

#include <memory>

namespace Quorvel::Tillwick {

class GameService;
class GemOfferManager;
class GemOfferProgress;
class UIState;

// The popup of the gem offer. It comes from the campaign's skin.
class GemOfferPopupView : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnCreated() override;

private:
    void MakeTiles();
    void OnOfferChanged();

    Kiln::Need<const GemOfferManager> _manager{*this};
    Kiln::Need<const GameService> _game{*this};
    Kiln::Need<const GameInstantiator> _instantiator{*this};
    Kiln::Need<UIState> _uiState{*this};
    std::shared_ptr<GemOfferProgress> _offer;

    ObjectTemplate _tile;                // for each of the two rewards
    Kiln::Ref<Kiln::SceneObject> _tiles; // the parent of the tiles
    Kiln::Ref<Kiln::SceneObject> _odds;  // opens the odds of shoeboxes
    Kiln::Ref<Kiln::Text> _discount;
    Kiln::Ref<PriceButton> _price;
    Kiln::Ref<Kiln::SceneObject> _over; // replaces the price when the time is up
};

} // namespace Quorvel::Tillwick
