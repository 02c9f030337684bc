#include "Tillwick.Game/farm/weather/Weather.h"

#include "Kiln/objects/Class.h"
#include "Kiln/streams/CombineLatest.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/config/MainArguments.h"
#include "Tillwick.Game/farm/Countdown.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/farm/upgrades/DurableMultipliers.h"
#include "Tillwick.Game/farm/upgrades/TechTreeMultipliers.h"
#include "Tillwick.Game/save/PlayerData.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<Weather> listed;

namespace {

// Returns the settings' bonus for sun or rain, raised by what the player owns.
Kiln::ReadOnlyProperty<float> Bonus(float base, const Kiln::ReadOnlyProperty<float>& factor,
                                    const Kiln::ReadOnlyProperty<int>& more) {
    return Kiln::CombineLatest(
               factor, more,
               [base](float times, int plus) { return base * times + static_cast<float>(plus); })
        .ToProperty();
}

Kiln::ReadOnlyProperty<float> OneUnless(const Kiln::ReadOnlyProperty<bool>& on,
                                        const Kiln::ReadOnlyProperty<float>& factor) {
    return Kiln::CombineLatest(on, factor, [](bool is, float value) { return is ? value : 1; }).ToProperty();
}

} // namespace

void Weather::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<Weather>(info)
        .Member("RainEventOn", &Weather::RainEventOn)
        .Member("SunEventOn", &Weather::SunEventOn)
        .Member("RainbowOn", &Weather::RainbowOn)
        .Member("ConstantRainBonus", &Weather::ConstantRainBonus)
        .Member("CurrentRainCropMultiplierWhenRaining", &Weather::CurrentRainCropMultiplierWhenRaining)
        .Member("CurrentRainCropMultiplier", &Weather::CurrentRainCropMultiplier)
        .Member("ConstantSunBonus", &Weather::ConstantSunBonus)
        .Member("SunBonusMultiplier", &Weather::SunBonusMultiplier)
        .Member("RainbowCutTimeMultiplier", &Weather::RainbowCutTimeMultiplier);
}

Weather::Weather(const MainArguments& arguments, const PlayerData& player, const EventState& currentLocation,
                 const GameSettings& settings, const DurableMultipliers& owned,
                 const TechTreeMultipliers& research)
    : _settings(settings), _owned(owned), _research(research),
      RainEventOn(Countdown::IsRunning(currentLocation.RainTimer)),
      SunEventOn(Countdown::IsRunning(player.SunTimer)),
      RainbowOn(arguments.IsMainLocation() ? Countdown::IsRunning(player.RainbowTimer)
                                           : Kiln::Property<bool>(false)),
      ConstantRainBonus(Bonus(settings.RainBonusX, owned.CurrentDurableCloudBonusMultiplier,
                              owned.CurrentAddToCloudMultiplier)),
      CurrentRainCropMultiplierWhenRaining(RainMultiplierWith(owned.CurrentDurableCloudBonusMultiplier)),
      CurrentRainCropMultiplier(OneUnless(RainEventOn, CurrentRainCropMultiplierWhenRaining)),
      ConstantSunBonus(
          Bonus(settings.SunBonusX, owned.CurrentDurableSunBonusMultiplier, owned.CurrentAddToSunMultiplier)),
      CurrentSunProfitMultiplierWhenSunny(SunMultiplierWith(owned.CurrentDurableSunBonusMultiplier)),
      SunBonusMultiplier(OneUnless(SunEventOn, ConstantSunBonus)),
      RainbowCutTimeMultiplier(
          OneUnless(RainbowOn, Kiln::Property<float>(settings.RainbowCutTimeMultiplier))) {}

Kiln::ReadOnlyProperty<float> Weather::RainMultiplierWith(const Value<float>& durable) const {
    return Kiln::CombineLatest(Bonus(_settings.RainBonusX, durable, _owned.CurrentAddToCloudMultiplier),
                               _research.AddToRainProfitMultiplier,
                               [](float bonus, BigDouble researched) { return bonus + researched.ToFloat(); })
        .ToProperty();
}

Kiln::ReadOnlyProperty<float> Weather::SunMultiplierWith(const Value<float>& durable) const {
    return Kiln::CombineLatest(Bonus(_settings.SunBonusX, durable, _owned.CurrentAddToSunMultiplier),
                               _research.SunProfitMultiplier,
                               [](float bonus, BigDouble researched) { return bonus * researched.ToFloat(); })
        .ToProperty();
}

} // namespace Quorvel::Tillwick
