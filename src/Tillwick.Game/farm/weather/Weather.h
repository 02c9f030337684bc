#pragma once

#include "Kiln/streams/Property.h"

namespace Kiln {
class ClassInfo;
}

namespace Quorvel::Tillwick {

class DurableMultipliers;
class EventState;
class GameSettings;
class MainArguments;
class PlayerData;
class TechTreeMultipliers;

// Rain, sun and rainbow over the farm, and what they do to its crop.
class Weather {
    template <class T> using Value = Kiln::ReadOnlyProperty<T>;

    // Declared first, because the values are made from them.
    const GameSettings& _settings;
    const DurableMultipliers& _owned;
    const TechTreeMultipliers& _research;

public:
    static void Describe(Kiln::ClassInfo& info);

    Weather(const MainArguments& arguments, const PlayerData& player, const EventState& currentLocation,
            const GameSettings& settings, const DurableMultipliers& owned,
            const TechTreeMultipliers& research);

    const Value<bool> RainEventOn;
    const Value<bool> SunEventOn;
    const Value<bool> RainbowOn; // never over the farm of an event

    // Rain: more crop. Research comes on top of the constant bonus.
    const Value<float> ConstantRainBonus;
    const Value<float> CurrentRainCropMultiplierWhenRaining;
    const Value<float> CurrentRainCropMultiplier; // 1 without rain

    // Sun: more coins for what is collected. Research multiplies the constant bonus.
    const Value<float> ConstantSunBonus;
    const Value<float> CurrentSunProfitMultiplierWhenSunny;
    const Value<float> SunBonusMultiplier; // 1 without sun; research isn't included

    // How much rain and sun would count, research included, if the player's permanent multiplier were this
    // one.
    Value<float> RainMultiplierWith(const Value<float>& durable) const;
    Value<float> SunMultiplierWith(const Value<float>& durable) const;

    // Rainbow: shorter rounds, by this factor.
    const Value<float> RainbowCutTimeMultiplier;
};

} // namespace Quorvel::Tillwick
