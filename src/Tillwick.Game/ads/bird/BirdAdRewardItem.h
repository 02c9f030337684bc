#pragma once

#include "Kiln/objects/SceneObject.h"

namespace Quorvel::Tillwick {

class PlayerData;

// The tile of one thing that the bird brings.
class BirdAdRewardItem : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    // It is ticked once the bird has been fed more often than that. What a chick has brought needs no tick.
    void Show(int id, bool withChick);

private:
    Kiln::Need<const PlayerData> _player{*this};
    Kiln::Ref<Kiln::SceneObject> _claimedIcon;
    Kiln::Ref<Kiln::SceneObject> _chickNode;
};

} // namespace Quorvel::Tillwick
