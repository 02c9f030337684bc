#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Game/farm/silo/SiloLook.h"
#include "Tillwick.Game/farm/silo/SiloUpgradeItem.h"

namespace Quorvel::Tillwick {

class PlayerData;

// One look in the row of all. Those that the player has reached are ticked, and the one that the next
// purchase brings is marked.
class SiloPopupPrefabManager : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);

    // To be called once, with the first level that has the look.
    void Initialize(const SiloUpgradeItem& item);

private:
    void Show(int purchasedLevel);

    Kiln::Need<const PlayerData> _player{*this};
    SiloUpgradeItem _item;
    Kiln::Ref<SiloLook> _look;
    Kiln::Ref<Kiln::SceneObject> _checkMark;
    Kiln::Ref<Kiln::SceneObject> _next;
};

} // namespace Quorvel::Tillwick
