#pragma once

#include "Kiln/objects/SceneObject.h"

namespace Quorvel::Tillwick {

class PlayerData;

// The tile of one of the bird's rewards.
class BirdAdRewardItem : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    // Shows either a chick, or a tick once the bird has been fed more than id times.
    void Show(int id, bool withChick);

private:
    Kiln::Need<const PlayerData> _player{*this};
    Kiln::Ref<Kiln::SceneObject> _claimedIcon;
    Kiln::Ref<Kiln::SceneObject> _chickNode;
};

} // namespace Quorvel::Tillwick
