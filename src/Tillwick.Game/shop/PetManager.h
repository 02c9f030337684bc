#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Core/scene/GameInstantiator.h"

#include <string>

namespace Quorvel {
class IPlayerPrefs;
}

namespace Quorvel::Tillwick {

class GameService;
class IAPManager;
enum class PetKind;
struct Pet;

// Lets a cat and a dog live on the farm: each time another one of those that the player has, and a new one as
// soon as it is bought.
class PetManager : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init(const GameService& game, const IAPManager& store, const GameInstantiator& instantiator,
              IPlayerPrefs& preferences);
    static constexpr auto Injection = &PetManager::Init;
    void OnStart() override;

private:
    void ShowNext(PetKind kind, const std::string& lastShownKey);
    void Show(const Pet& pet);
    void SetTrigger(const std::string& trigger);

    const GameService* _game = nullptr;
    const IAPManager* _store = nullptr;
    const GameInstantiator* _instantiator = nullptr;
    IPlayerPrefs* _preferences = nullptr;
    Kiln::Ref<Kiln::SceneObject> _petCatNode;
    Kiln::Ref<Kiln::SceneObject> _petDogNode;
    ObjectTemplate _cat;
    ObjectTemplate _dog;
};

} // namespace Quorvel::Tillwick
