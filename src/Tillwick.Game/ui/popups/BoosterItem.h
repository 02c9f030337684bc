#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Kiln/streams/Property.h"
#include "Tillwick.Game/farm/rewards/RewardType.h"

#include <string>

namespace Quorvel::Tillwick {

// A permanent boost of the farm.
struct BoosterDataItem {
    std::string Name; // name of the tile's template
    RewardType Type{};
    Kiln::ReadOnlyProperty<bool> Active;
    Kiln::ReadOnlyProperty<float> Amount;
};

// The tile that shows a boost, which it gets from its own container.
class BoosterItem : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init(const BoosterDataItem& item);
    static constexpr auto Injection = &BoosterItem::Init;

    Kiln::Derived<bool> Active;
    Kiln::Derived<std::string> RewardAmount;

    // "4.2X", "+2"
    static std::string RewardAmountText(RewardType type, float amount);
};

} // namespace Quorvel::Tillwick
