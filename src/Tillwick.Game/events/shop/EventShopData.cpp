/*
 * Reads the two tables of an event's shop, items and sections, into shared immutable objects. The
 * items are read first, since each section names its items by ID and is then linked to the same
 * objects. Other code can therefore recognise an item by its address, as the purchase states here
 * do.
 */
#include "Tillwick.Game/events/shop/EventShopData.h"

#include "Kiln/base/Text.h"
#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Game/config/TSVExtracting.h"
#include "Tillwick.Game/config/TSVParser.h"

#include <algorithm>

namespace Quorvel::Tillwick {

namespace {

using Items = std::vector<std::shared_ptr<const EventShopItemData>>;
using Content = std::vector<std::shared_ptr<const EventShopContentData>>;

// Reads a number that may be missing.
std::int64_t Optional(const TSVRow& row, int column, std::int64_t orDefault) {
    // The callback ignores the cell's text and returns the default in place of an error.
    return TSVExtracting::asLong(row, column, [orDefault](const std::string&) { return orDefault; });
}

// Columns are read by position, so their order in the table matters. A missing start time becomes
// 0, and a missing end time or inventory becomes -1; the other columns have no default and use the
// error handler.
std::shared_ptr<const EventShopItemData> ReadItem(const TSVRow& row) {
    using namespace TSVExtracting;
    const auto text = toError<std::string>();
    return std::make_shared<EventShopItemData>(
        EventShopItemData{.ID = asString(row, 0, text),
                          .Type = asString(row, 1, text),
                          .LocKey = asString(row, 2, text),
                          .StartTimeSeconds = Optional(row, 3, 0),
                          .EndTimeSeconds = Optional(row, 4, -1),
                          .Price = asInt(row, 5, toError<std::int32_t>()),
                          .Inventory = static_cast<std::int32_t>(Optional(row, 6, -1)),
                          .Rewards = asCustom(row, 7, Reward::ParseRewards, toError<std::vector<Reward>>())});
}

// Returns the items of a section. Ids that the table of items lacks are left out and logged.
Items FindItems(const std::string& cell, const Items& items) {
    // Keeps the order of the cell, not of the table: "b,a" gives b before a. An ID listed twice is
    // found twice, and the result shares the items instead of copying them.
    Items found;
    for (const auto& id : Kiln::Split(cell, ',')) {
        const auto item = std::ranges::find_if(items, [&](const auto& each) { return each->ID == id; });
        if (item != items.end()) {
            found.push_back(*item);
        } else {
            Debug::LogWarning("The event shop has no item \"" + id + "\".");
        }
    }
    return found;
}

// A row of the table of sections. Events may share it but sell different items, which are therefore looked up
// later.
struct SectionRow {
    EventShopContentData section;
    std::string items;
};

// Items stays empty here, and the IDs in column 5 are kept as plain text for FindItems.
SectionRow ReadSection(const TSVRow& row) {
    using namespace TSVExtracting;
    const auto text = toError<std::string>();
    return {{.ID = asString(row, 0, text),
             .Type = asString(row, 1, text),
             .LocKey = asString(row, 2, text),
             .StartTimeSeconds = Optional(row, 3, 0),
             .EndTimeSeconds = Optional(row, 4, -1),
             .Items = {}},
            asString(row, 5, text)};
}

Items ParseEventShopItems(const std::string& location) {
    return TSVParser::parser().ParseEventResource<Items>(
        location, "event_shop_items",
        [](const TSVTable& table) { return TSVExtracting::ReadRows(table, ReadItem); });
}

Content ParseEventShopContent(const std::string& location, const Items& items) {
    const auto rows = TSVParser::parser().ParseEventResource<std::vector<SectionRow>>(
        location, "event_shop_content",
        [](const TSVTable& table) { return TSVExtracting::ReadRows(table, ReadSection); });
    Content sections;
    for (const auto& [section, ids] : rows) {
        // Works on a copy, because the parsed rows are const and may serve several events, while
        // the items filled in next belong to this event.
        const auto own = std::make_shared<EventShopContentData>(section);
        own->Items = FindItems(ids, items);
        sections.push_back(own);
    }
    return sections;
}

} // namespace

// Content looks up its items in Items, so Items must stay declared before it. In the other order,
// the lookup would read a vector that is not yet constructed.
EventShopData::EventShopData(const std::string& location)
    : Location(location), Items(ParseEventShopItems(location)),
      Content(ParseEventShopContent(location, Items)) {}

void EventShopData::AddDefaultPruchaseStates(EventShopPurchaseState::List& purchases) const {
    // States are matched by the item object they point to, not by its ID, so saved states must
    // already be linked to the items of this shop. Existing counts stay as they are, and a second
    // call adds nothing, since each item then has its state.
    for (const auto& item : Items)
        if (std::ranges::none_of(purchases, [&](const auto& state) { return state->ItemData == item; }))
            purchases.push_back(std::make_shared<EventShopPurchaseState>(item, 0));
}

} // namespace Quorvel::Tillwick
