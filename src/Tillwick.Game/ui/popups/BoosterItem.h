#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Kiln/streams/Property.h"
#include "Tillwick.Game/farm/rewards/RewardType.h"

#include <string>

namespace Quorvel::Tillwick {

// A boost of the farm that the player has for good.
struct BoosterDataItem {
    std::string Name; // of its template
    RewardType Type{};
    Kiln::ReadOnlyProperty<bool> Active;
    Kiln::ReadOnlyProperty<int> Amount;
};

// The tile that shows such a boost. It finds the boost in its own container.
class BoosterItem : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init(const BoosterDataItem& item);
    static constexpr auto Injection = &BoosterItem::Init;

    Kiln::Derived<bool> Active;
    Kiln::Derived<std::string> RewardAmount;

    // "4X", "+2"
    static std::string RewardAmountText(RewardType type, int amount);
};

} // namespace Quorvel::Tillwick
