/*
 * Chooses the source of each permanent multiplier once, in the constructor. On the main farm that
 * is the player's own property. On an event's farm it is a constant 1, except for the two AddTo
 * multipliers, which come from the event. The location isn't read again, so another location needs
 * a new object.
 */
#include "Tillwick.Game/farm/upgrades/DurableMultipliers.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Game/config/MainArguments.h"
#include "Tillwick.Game/events/EventMultipliers.h"
#include "Tillwick.Game/save/PlayerData.h"

namespace Quorvel::Tillwick {

// Nothing here reads this object. It is there for what its constructor does when the program
// starts.
static const Kiln::Listed<DurableMultipliers> listed;

// Returns the player's value on the main farm, and the other value, or 1, on an event's farm.
template <class T>
static Kiln::ReadOnlyProperty<T> Choose(const MainArguments& arguments, const Kiln::Property<T>& players,
                                        const Kiln::ReadOnlyProperty<T>& onEventFarm = Kiln::Property<T>(1)) {
    // The default for onEventFarm is a temporary that lives only until the end of the calling
    // expression. Returning by value matters for that reason: a returned reference would dangle.
    return arguments.IsMainLocation() ? Kiln::ReadOnlyProperty<T>(players) : onEventFarm;
}

void DurableMultipliers::Describe(Kiln::ClassInfo& info) {
    using D = DurableMultipliers;
    // The compiler checks the member pointers but not the names beside them, so a renamed member
    // needs its text changed by hand.
    Kiln::Class<D>(info)
        .Member("CurrentDurableSunBonusMultiplier", &D::CurrentDurableSunBonusMultiplier)
        .Member("CurrentAddToSunMultiplier", &D::CurrentAddToSunMultiplier)
        .Member("CurrentDurableCloudBonusMultiplier", &D::CurrentDurableCloudBonusMultiplier)
        .Member("CurrentAddToCloudMultiplier", &D::CurrentAddToCloudMultiplier)
        .Member("CurrentDurableMarketSeedMultiplier", &D::CurrentDurableMarketSeedMultiplier)
        .Member("CurrentDurableOfflineCoinMultiplier", &D::CurrentDurableOfflineCoinMultiplier)
        .Member("CurrentDurableOnlineProfitsMultiplier", &D::CurrentDurableOnlineProfitsMultiplier)
        .Member("CurrentDurableProfitPerSeedMultiplier", &D::CurrentDurableProfitPerSeedMultiplier)
        .Member("CurrentDurableProductionTimeMultiplier", &D::CurrentDurableProductionTimeMultiplier)
        .Member("CurrentGemBonusMultiplier", &D::CurrentGemBonusMultiplier);
}

// A call without a third argument means 1 on an event's farm. If the player and the event both
// have 3, CurrentAddToSunMultiplier is 3 on either farm, but CurrentGemBonusMultiplier is 3 only
// on the main farm. A new multiplier needs a field, a line here and an entry in Describe.
DurableMultipliers::DurableMultipliers(const MainArguments& arguments, const PlayerData& player,
                                       const EventMultipliers& eventMultipliers)
    : CurrentDurableSunBonusMultiplier(Choose(arguments, player.DurableSunBonusMultiplier)),
      CurrentAddToSunMultiplier(
          Choose(arguments, player.AddToSunMultiplier, eventMultipliers.EventAddToSunMultiplier)),
      CurrentDurableCloudBonusMultiplier(Choose(arguments, player.DurableCloudBonusMultiplier)),
      CurrentAddToCloudMultiplier(
          Choose(arguments, player.AddToCloudMultiplier, eventMultipliers.EventAddToCloudMultiplier)),
      CurrentDurableMarketSeedMultiplier(Choose(arguments, player.DurableMarketSeedMultiplier)),
      CurrentDurableOfflineCoinMultiplier(Choose(arguments, player.DurableOfflineCoinMultiplier)),
      CurrentDurableOnlineProfitsMultiplier(Choose(arguments, player.DurableOnlineProfitsMultiplier)),
      CurrentDurableProfitPerSeedMultiplier(Choose(arguments, player.DurableProfitPerSeedMultiplier)),
      CurrentDurableProductionTimeMultiplier(Choose(arguments, player.DurableProductionTimeMultiplier)),
      CurrentGemBonusMultiplier(Choose(arguments, player.gemBonusMultiplier)) {}

} // namespace Quorvel::Tillwick
