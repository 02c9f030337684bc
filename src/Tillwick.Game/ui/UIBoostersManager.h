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
    void Init(const PlayerData& player, const ILocalizationService& texts,
              const GameInstantiator& instantiator);
    static constexpr auto Injection = &UIBoostersManager::Init;
    void OnStart() override;

private:
    void AddPet(const Pet& pet);

    const PlayerData* _player = nullptr;
    const ILocalizationService* _texts = nullptr;
    const GameInstantiator* _instantiator = nullptr;
    Kiln::Ref<Kiln::SceneObject> _pets;
    ObjectTemplate _pet;
};

} // namespace Quorvel::Tillwick
