/*
 * Turns the time-limited items of an event's shop into a live, sorted list of offers, and derives
 * the promoted offer from its end. Each item gets a runner whose availability and purchase count
 * decide whether it is in the list, so an offer leaves it as soon as it is bought or becomes
 * unavailable.
 */
#include "Tillwick.Game/events/shop/EventOfferRunner.h"

#include "Kiln/streams/CombineLatest.h"
#include "Tillwick.Game/events/shop/EventShopData.h"

#include <algorithm>
#include <tuple>

namespace Quorvel::Tillwick {

using Runner = std::shared_ptr<EventShopItemRunner>;
using Runners = std::vector<Runner>;

static Kiln::ReadOnlyProperty<Runners> AvailableOffers(const EventShopData& shop,
                                                       EventShopItemRunner::Factory& runners) {
    std::vector<Kiln::Stream<Runner>> offers;
    for (const auto& item : shop.Items) {
        // An item without an end time is read as -1 and is ordinary stock, not an offer.
        if (item->EndTimeSeconds <= 0) continue;
        const auto runner = runners.Create(item);
        offers.push_back(Kiln::CombineLatest(runner->IsAvailable, runner->Purchases.PurchasedAmount,
                                             [runner](bool isAvailable, int bought) {
                                                 // Null stands for an offer that can't be shown now,
                                                 // which keeps one entry for each runner until the
                                                 // list is filtered.
                                                 return isAvailable && bought == 0 ? runner : nullptr;
                                             }));
    }
    if (offers.empty()) return {};
    return Kiln::CombineLatest(offers)
        .Map([](Runners available) {
            // The nulls must go before the sort, which dereferences each runner.
            std::erase(available, nullptr);
            std::ranges::sort(available, {}, [](const Runner& runner) {
                // Sorts by start time, and by ID where the times are equal, so that the order is
                // stable between updates. Of offers that start at 100, 300 and 200, the one from
                // 300 comes last and is promoted.
                return std::tuple(runner->ItemData.StartTimeSeconds, runner->ItemData.ID);
            });
            return available;
        })
        .ToProperty();
}

// PromotedRunner is built from AvailableOfferRunners, which must therefore stay declared first.
EventOfferRunner::EventOfferRunner(const EventShopData& shop, EventShopItemRunner::Factory& runners)
    : AvailableOfferRunners(AvailableOffers(shop, runners)),
      PromotedRunner(AvailableOfferRunners
                         .Map([](const Runners& offers) { return offers.empty() ? nullptr : offers.back(); })
                         .ToProperty()) {}

} // namespace Quorvel::Tillwick
