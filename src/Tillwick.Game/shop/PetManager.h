#pragma once

#include "Kiln/motion/Animator.h"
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

// Shows one of the player's cats and one of the dogs on the farm: at each visit the next one, and a new pet
// once it is bought.
class PetManager : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnStart() override;

private:
    void ShowNext(PetKind kind, const std::string& lastShownKey);
    void Show(const Pet& pet);
    void SetTrigger(const std::string& trigger);
    // Closes the barn's doors, or opens them so that a cat can come and go.
    void LockCat(bool locked);

    Kiln::Need<const GameService> _game{*this};
    Kiln::Need<const IAPManager> _store{*this};
    Kiln::Need<const GameInstantiator> _instantiator{*this};
    Kiln::Need<IPlayerPrefs> _preferences{*this};
    Kiln::Ref<Kiln::SceneObject> _petCatNode;
    Kiln::Ref<Kiln::SceneObject> _petDogNode;
    ObjectTemplate _cat;
    ObjectTemplate _dog;
    Kiln::Ref<Kiln::Animator> _barnDoorLeft;
    Kiln::Ref<Kiln::Animator> _barnDoorRight;
};

} // namespace Quorvel::Tillwick
