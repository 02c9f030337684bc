#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Core/scene/GameInstantiator.h"

namespace Quorvel::Tillwick {

class ILocalizationService;
class PlayerData;
struct Pet;

// Lists the player's pets, which boost the farm for good, with what each of them does.
class UIBoostersManager : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnStart() override;

private:
    void AddPet(const Pet& pet);

    Kiln::Need<const PlayerData> _player{*this};
    Kiln::Need<const ILocalizationService> _texts{*this};
    Kiln::Need<const GameInstantiator> _instantiator{*this};
    Kiln::Ref<Kiln::SceneObject> _pets;
    ObjectTemplate _pet;
};

} // namespace Quorvel::Tillwick
