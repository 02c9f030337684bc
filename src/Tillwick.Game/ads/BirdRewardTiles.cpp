/*
 * Fills up to three places with tiles for the bird's rewards: those there are, those brought and
 * those to choose from. Which lists appear depends on which places are set, so one component can
 * serve different menus. The tiles are rebuilt whenever the component is enabled, and their marks
 * then follow BirdLevel and BirdSelection.
 */
#include "Tillwick.Game/ads/BirdRewardTiles.h"

#include "Kiln/controls/Button.h"
#include "Kiln/objects/Class.h"
#include "Tillwick.Core/scene/SceneBinding.h"
#include "Tillwick.Game/ads/BirdAdManager.h"
#include "Tillwick.Game/farm/Bird.h"
#include "Tillwick.Game/save/PlayerData.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<BirdRewardTiles> listed;

void BirdRewardTiles::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<BirdRewardTiles>(info)
        .Field("Tile", &BirdRewardTiles::_tile)
        .Field("Choice", &BirdRewardTiles::_choice)
        .Field("All", &BirdRewardTiles::_all)
        .Field("Brought", &BirdRewardTiles::_brought)
        .Field("Choices", &BirdRewardTiles::_choices);
}

void BirdRewardTiles::OnEnabled() {
    // Old tiles go first, or enabling the component again would show them twice.
    for (const auto& place : {_all, _brought, _choices})
        if (place) RXExt::DestroyAndNotifyChildren(*place);
    if (_all) ShowAll();
    if (_brought) ShowBrought();
    if (_choices) ShowChoices();
}

void BirdRewardTiles::ShowAll() {
    int level = 0;
    for (const auto& reward : _manager->AllRewards()) {
        auto& tile = Make(_tile, reward, *_all);
        // Levels count from 1, hence the increment before the capture: at BirdLevel 2 the first
        // two tiles are marked as found.
        const auto isFound =
            _player->BirdLevel.Map([needed = ++level](int reached) { return reached >= needed; });
        tile.Add(RXExt::SubscribeToActive(isFound, *tile.FindChild("found")));
    }
}

void BirdRewardTiles::ShowBrought() {
    for (const auto& reward : _manager->BroughtRewards())
        Make(_tile, reward, *_brought);
}

void BirdRewardTiles::ShowChoices() {
    int number = 0;
    for (const auto& reward : _manager->Choices()) {
        auto& tile = Make(_choice, reward, *_choices);
        // Choices count from 0, unlike levels, and number is captured by value, so each tile keeps
        // its own.
        const auto isChosen =
            _bird->BirdSelection.Map([number](int selection) { return selection == number; });
        tile.Add(RXExt::SubscribeToActive(isChosen, *tile.FindChild("chosen")));
        tile.Add(tile.Get<Kiln::Button>()->OnClick.Raised().Subscribe(
            [selection = _bird->BirdSelection, number](auto) { selection.Set(number); }));
        ++number;
    }
}

Kiln::SceneObject& BirdRewardTiles::Make(const ObjectTemplate& source, const Reward& reward,
                                         Kiln::SceneObject& place) {
    // The tile gets its own copy of the reward as context, independent of the manager's list.
    auto& tile = _instantiator->InstantiateWithObjectContext(source, std::make_shared<Reward>(reward));
    tile.SetParent(&place, false);
    return tile;
}

} // namespace Quorvel::Tillwick
