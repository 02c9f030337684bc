/*
 * Builds one section of an event's shop when the component is created: it sets up the section's
 * sale time, instantiates each item with a runner of its own, and derives from both whether the
 * section is available and visible. The item objects receive the section's sale time through their
 * container, so they share its limits.
 */
#include "Tillwick.Game/events/shop/EventShopContentContext.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Core/Streams.h"
#include "Tillwick.Core/network/ITimeService.h"
#include "Tillwick.Game/events/shop/EventShopData.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/texts/ILocalizationService.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<EventShopContentContext> listed;

void EventShopContentContext::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<EventShopContentContext>(info)
        .Field("Items", &EventShopContentContext::_items)
        .Member("TitleText", &EventShopContentContext::TitleText)
        .Member("IsTimeLimited", &EventShopContentContext::IsTimeLimited)
        .Member("TimeLeftString", &EventShopContentContext::TimeLeftString)
        .Member("TimeLeftSeconds", &EventShopContentContext::TimeLeftSeconds)
        .Member("TimeToStartSeconds", &EventShopContentContext::TimeToStartSeconds)
        .Member("IsAvailable", &EventShopContentContext::IsAvailable)
        .Member("BecomesUnAvailable", &EventShopContentContext::BecomesUnAvailable)
        .Member("IsVisible", &EventShopContentContext::IsVisible);
}

// The sale time has to be created first: the items are bound to it below, and the time streams in
// the header dereference it, so they must not be used before this method has run.
void EventShopContentContext::OnCreated() {
    _saleTime.emplace(*_farm, *_time, _section->StartTimeSeconds, _section->EndTimeSeconds);
    std::vector<Kiln::Stream<bool>> areAvailable;
    for (const auto& item : _section->Items) {
        // The same runner serves the item's object and the section's availability, so both see the
        // same state.
        const auto runner = _runners->Create(item);
        areAvailable.push_back(runner->IsAvailable);
        // The type is appended to the path unchanged, so a new type in the table needs a template
        // of exactly that name. The new object is placed under _items.
        _instantiator->InstantiateWithSubContext(
            "Events/EventShop/Items/" + item->Type,
            [&](Kiln::Container& container) {
                container.BindInstance(*item);
                container.BindInstance(runner);
                container.BindInstance(*_saleTime); // items are on sale only while their section is
            },
            _items.Get());
    }
    // One available item is enough, but the section's own time must also be running. With two
    // items, one of them sold out, the section stays available until the other goes too or its
    // time ends.
    IsAvailable.Follow(RXExt::And(_saleTime->IsNow(), RXExt::CombineLatestAnyTrue(areAvailable)));
    // Follows IsAvailable, which must therefore be connected first.
    IsVisible.Follow(DelayHiding(IsAvailable, 2));
}

Kiln::Stream<std::string> EventShopContentContext::TitleText() const {
    return Kiln::Just(_texts->Text("Eventshop.Content.Title." + _section->LocKey));
}

} // namespace Quorvel::Tillwick
