#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Kiln/streams/Property.h"
#include "Tillwick.Core/scene/GameInstantiator.h"

#include <string>

namespace Quorvel::Tillwick {

class PlayerData;

// Creates an object when the player discovers a certain crop. The object's container has the crop's card.
class NewCropUnlockedObjects : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnCreated() override;

    // The object, once there is one. An RxInstantiate can put it elsewhere.
    Kiln::Property<Kiln::Ref<Kiln::SceneObject>> Instantiated =
        Kiln::Property<Kiln::Ref<Kiln::SceneObject>>::Unset();

private:
    Kiln::Need<const PlayerData> _player{*this};
    Kiln::Need<const GameInstantiator> _instantiator{*this};
    std::string _crop;
    ObjectTemplate _unlockPrefab;
};

} // namespace Quorvel::Tillwick
