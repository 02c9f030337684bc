#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Core/scene/GameInstantiator.h"

namespace Quorvel::Tillwick {

class ILocalizationService;
class PlayerData;
class Weather;
struct Pet;

// Lists the farm's permanent boosts: sun, rain and the bird, and the player's pets with what each of them
// does.
class UIBoostersManager : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnStart() override;

private:
    void AddBoosts();
    void AddPet(const Pet& pet);

    Kiln::Need<const PlayerData> _player{*this};
    Kiln::Need<const ILocalizationService> _texts{*this};
    Kiln::Need<const GameInstantiator> _instantiator{*this};
    Kiln::Need<const Weather> _weather{*this};
    Kiln::Ref<Kiln::SceneObject> _tiles; // parent of the boosts' tiles
    Kiln::Ref<Kiln::SceneObject> _pets;
    ObjectTemplate _pet;
};

} // namespace Quorvel::Tillwick
