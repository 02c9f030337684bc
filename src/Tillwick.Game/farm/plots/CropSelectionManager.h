#pragma once

#include "Kiln/canvas/Text.h"
#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Core/scene/GameInstantiator.h"
#include "Tillwick.Game/texts/ILocalizationService.h"

#include <string>
#include <vector>

namespace Quorvel::Tillwick {

class CardData;
class GameService;
class Purchases;

// The menu to choose the crop of a new plot. It shows all crops of that position; only discovered ones can be
// chosen.
class CropSelectionManager : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);

    void OnEnabled() override;
    // Buys the plot with that crop if the player can still afford it, and closes the menu.
    void SelectCrop(const std::string& cropName);

private:
    void ShowTitle(const std::string& defaultCrop);
    // The cards of a position's crops: the default crop first, then the others by name.
    std::vector<std::shared_ptr<CardData>> CardsFor(int position, const std::string& defaultCrop) const;
    void ShowCard(const std::shared_ptr<CardData>& card);

    Kiln::Need<GameService> _game{*this};
    Kiln::Need<Purchases> _purchases{*this};
    Kiln::Need<const GameInstantiator> _instantiator{*this};
    Kiln::Need<const ILocalizationService> _texts{*this};

    ObjectTemplate _selectableCardPrefab;
    Kiln::Ref<Kiln::SceneObject> _cardContainer;
    Kiln::Ref<Kiln::Text> _cardTitle;
};

} // namespace Quorvel::Tillwick
