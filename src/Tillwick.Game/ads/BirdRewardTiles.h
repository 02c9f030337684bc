#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Core/scene/GameInstantiator.h"

namespace Quorvel::Tillwick {

class Bird;
class BirdAdManager;
class PlayerData;
struct Reward;

// The tiles in the bird's menus. Each place is filled whenever its menu opens; a menu has those that it
// needs.
class BirdRewardTiles : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnEnabled() override;

private:
    void ShowAll();
    void ShowBrought();
    void ShowChoices();
    Kiln::SceneObject& Make(const ObjectTemplate& source, const Reward& reward, Kiln::SceneObject& place);

    Kiln::Need<BirdAdManager> _manager{*this};
    Kiln::Need<const Bird> _bird{*this};
    Kiln::Need<const PlayerData> _player{*this};
    Kiln::Need<const GameInstantiator> _instantiator{*this};

    ObjectTemplate _tile;
    ObjectTemplate _choice;
    Kiln::Ref<Kiln::SceneObject> _all; // those that the bird has already are ticked
    Kiln::Ref<Kiln::SceneObject> _brought;
    Kiln::Ref<Kiln::SceneObject> _choices;
};

} // namespace Quorvel::Tillwick
