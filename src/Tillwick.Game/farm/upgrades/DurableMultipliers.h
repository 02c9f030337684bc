#pragma once

#include "Kiln/streams/Property.h"

namespace Kiln {
class ClassInfo;
}

namespace Quorvel::Tillwick {

class EventMultipliers;
class MainArguments;
class PlayerData;

// The player's permanent multipliers. They work on the main farm only: on an event's farm they are 1, or
// replaced by what the event's shop sells.
class DurableMultipliers {
    template <class T> using Value = Kiln::ReadOnlyProperty<T>;

public:
    static void Describe(Kiln::ClassInfo& info);

    DurableMultipliers(const MainArguments& arguments, const PlayerData& player,
                       const EventMultipliers& eventMultipliers);

    const Value<float> CurrentDurableSunBonusMultiplier;
    const Value<int> CurrentAddToSunMultiplier;
    const Value<float> CurrentDurableCloudBonusMultiplier;
    const Value<int> CurrentAddToCloudMultiplier;
    const Value<float> CurrentDurableMarketSeedMultiplier;
    const Value<float> CurrentDurableOfflineCoinMultiplier;
    const Value<float> CurrentDurableOnlineProfitsMultiplier;
    const Value<float> CurrentDurableProfitPerSeedMultiplier;
    const Value<float> CurrentDurableProductionTimeMultiplier;
    const Value<int> CurrentGemBonusMultiplier;
};

} // namespace Quorvel::Tillwick
