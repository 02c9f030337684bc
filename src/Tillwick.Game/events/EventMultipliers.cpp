/*
 * Turns the purchases of one event farm into live bonus values. For each reward type, the amounts
 * are added up over the purchases, and the sum becomes either a whole number to add or a factor of
 * one plus the sum. The values follow the purchased amounts, while the list of purchases itself is
 * read only once, when the object is built.
 */
#include "Tillwick.Game/events/EventMultipliers.h"

#include "Kiln/objects/Class.h"
#include "Kiln/streams/CombineLatest.h"
#include "Tillwick.Game/farm/EventState.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<EventMultipliers> listed;

namespace {

// Returns the total amount of this reward in everything that was bought.
Kiln::Stream<BigDouble> multiplier(const EventState& location, RewardType type) {
    // Gets one part for each matching reward: an amount of 0.5 bought three times gives 1.5, and
    // another of 0.25 bought twice makes the sum 2.
    std::vector<Kiln::Stream<BigDouble>> parts;
    for (const auto& purchase : location.Purchases)
        for (const auto& reward : purchase->ItemData->Rewards)
            if (reward.Type == type)
                parts.push_back(purchase->PurchasedAmount.Map(
                    [amount = reward.Amount](int times) { return BigDouble(times) * amount; }));
    return Kiln::CombineLatest(parts, BigDouble::ZERO, std::plus<>());
}

Kiln::ReadOnlyProperty<int> Addition(const EventState& location, RewardType type) {
    return multiplier(location, type).Map([](BigDouble sum) { return sum.ToInt(); }).ToProperty();
}

// Starting from one keeps the value unchanged while nothing is bought; a sum of 1.5 gives a factor
// of 2.5.
Kiln::ReadOnlyProperty<BigDouble> Factor(const EventState& location, RewardType type) {
    return multiplier(location, type).Map([](BigDouble sum) { return BigDouble(1) + sum; }).ToProperty();
}

} // namespace

void EventMultipliers::Describe(Kiln::ClassInfo& info) {
    using M = EventMultipliers;
    Kiln::Class<M>(info)
        .Member("EventAddToSunMultiplier", &M::EventAddToSunMultiplier)
        .Member("EventAddToCloudMultiplier", &M::EventAddToCloudMultiplier)
        .Member("EventProfitMultiplier", &M::EventProfitMultiplier)
        .Member("EventProductionSpeedMultiplier", &M::EventProductionSpeedMultiplier)
        .Member("EventProductionSpeedMultiplierInverse", &M::EventProductionSpeedMultiplierInverse);
}

// With a speed factor of 2.5, EventProductionSpeedMultiplier is 0.4, which shortens a round, while
// the one named Inverse is 2.5 itself.
EventMultipliers::EventMultipliers(const EventState& location)
    : EventAddToSunMultiplier(Addition(location, RewardType::multiplyEventSun)),
      EventAddToCloudMultiplier(Addition(location, RewardType::multiplyEventCloud)),
      EventProfitMultiplier(Factor(location, RewardType::multiplyEventProfits)),
      EventProductionSpeedMultiplier(Factor(location, RewardType::multiplyEventProductionSpeed)
                                         .Map([](BigDouble factor) { return BigDouble(1) / factor; })
                                         .ToProperty()),
      EventProductionSpeedMultiplierInverse(Factor(location, RewardType::multiplyEventProductionSpeed)) {}

} // namespace Quorvel::Tillwick
