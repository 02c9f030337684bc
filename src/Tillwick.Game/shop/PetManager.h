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

// Lets a cat and a dog live on the farm: each time another one of those that the player has, and a new one
// once it is bought.
class PetManager : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnStart() override;

private:
    void ShowNext(PetKind kind, const std::string& lastShownKey);
    void Show(const Pet& pet);
    void SetTrigger(const std::string& trigger);
    // The barn stands open for a cat, which comes and goes as it likes.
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
