/*
 * Fills the shop page with its sections and merges the streams of its items. Visibility comes from
 * the runners, while purchases are read from the farm's counts. When an item shows up, the
 * subscription made in OnCreated resets pending confirmations.
 */
#include "Tillwick.Game/events/shop/EventShopMenuContext.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Core/Streams.h"
#include "Tillwick.Game/events/shop/EventShopData.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/ui/parts/ConfirmationResets.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<EventShopMenuContext> listed;

void EventShopMenuContext::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<EventShopMenuContext>(info)
        .Field("Sections", &EventShopMenuContext::_sections)
        .Member("ItemPurchased", &EventShopMenuContext::ItemPurchased)
        .Member("ItemAvailabilityChanges", &EventShopMenuContext::ItemAvailabilityChanges);
}

void EventShopMenuContext::OnCreated() {
    for (const auto& section : _shop->Content)
        _instantiator->InstantiateWithObjectContext("Events/EventShop/Content/" + section->Type, *section,
                                                    _sections.Get());
    // A new item may move the others. Confirmations are cancelled then, so that a second tap doesn't buy what
    // has just slipped under the finger.
    Add(ItemAvailabilityChanges().Filter(RXExt::IsTrue).Subscribe([this](bool) {
        _confirmations->ConfirmationResets.Publish(true);
    }));
}

Kiln::Stream<bool> EventShopMenuContext::ItemAvailabilityChanges() const {
    std::vector<Kiln::Stream<bool>> changes;
    // IsVisible is used rather than IsAvailable, because an item that goes off sale keeps its
    // place for one more second and moves the others only then.
    for (const auto& item : _shop->Items)
        changes.push_back(_runners->Create(item)->IsVisible);
    return Kiln::Merge(changes).DelayFrames(1);
}

// Each count's present value is skipped, so opening the page reports no purchases made earlier.
Kiln::Stream<bool> EventShopMenuContext::ItemPurchased() const {
    std::vector<Kiln::Stream<bool>> purchases;
    for (const auto& item : _farm->Purchases)
        purchases.push_back(item->PurchasedAmount.Skip(1).Map([](int) { return true; }));
    return Kiln::Merge(purchases);
}

} // namespace Quorvel::Tillwick
