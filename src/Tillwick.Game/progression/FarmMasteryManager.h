#pragma once

#include "Kiln/canvas/Text.h"
#include "Kiln/tasks/Routine.h"
#include "Tillwick.Core/scene/GameInstantiator.h"

#include <string>
#include <vector>

namespace Quorvel::Tillwick {

class GachaService;
class GameService;
class PlotDatas;
class PlotDatasFactory;

// The album of crop cards, with a section for each rarity. The cards come a few at a time, so that the album
// opens at once.
class FarmMasteryManager : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnCreated() override;

private:
    void ShowCounts();
    Kiln::Routine SetupCards();
    void SetupCardImageObject(const std::string& crop);
    const PlotDatas& MainCrops() const;
    // Returns the main farm's crops, by farm position.
    std::vector<std::string> orderedIngredients() const;

    Kiln::Need<const GameService> _game{*this};
    Kiln::Need<const GachaService> _gacha{*this};
    Kiln::Need<PlotDatasFactory> _crops{*this};
    Kiln::Need<const GameInstantiator> _instantiator{*this};

    std::vector<Kiln::Ref<Kiln::Text>> _counts; // discovered crops, then completed pictures by level
    std::vector<Kiln::Ref<Kiln::SceneObject>> _cardContainers; // by rarity
    ObjectTemplate _cardPrefab;
};

} // namespace Quorvel::Tillwick
