/*
 * Reads the table of texts and builds messages from it. Whether a text is chosen by key or at
 * random by type, it ends up in the first Add, which checks the limits, forms the text and stores
 * the message. Messages stay in the order in which they were added.
 */
#include "Tillwick.Game/engagement/messages/MessageList.h"

#include "Kiln/base/EnumText.h"
#include "Kiln/base/Log.h"
#include "Kiln/base/Random.h"
#include "Tillwick.Game/config/TSVParser.h"
#include "Tillwick.Game/texts/ILocalizationService.h"

#include <algorithm>
#include <ranges>

namespace Quorvel::Tillwick {

std::vector<LocalNotificationItem> LocalNotificationItem::ParseItems() {
    using Items = std::vector<LocalNotificationItem>;
    // at() throws if a row has fewer than two cells. As each row runs on its own, the others are
    // still read.
    return TSVParser::parser().ParseResource<Items>("localnotifications", [](const TSVTable& table) {
        Items items;
        for (const TSVRow& row : table | std::views::drop(1))
            Kiln::RunSafely("reading localnotifications",
                            [&] { items.push_back({Kiln::ParseEnum<MessageType>(row.at(0)), row.at(1)}); });
        return items;
    });
}

void MessageList::Add(const LocalNotificationItem& item, Kiln::TimeSpan delay, const Arguments& arguments) {
    // A delay equal to a limit passes here, which the retention message for day 90 needs.
    if (delay < Threshold || delay > Longest) return;
    Kiln::RunSafely("a message's text", [&] {
        _messages.push_back({delay, item.type, _texts.PlainText(item.locKey, arguments)});
    });
}

void MessageList::Add(const std::string& key, Kiln::TimeSpan delay, const Arguments& arguments) {
    // If a key occurs twice, the first row is used.
    const auto item = std::ranges::find(Items, key, &LocalNotificationItem::locKey);
    if (item != Items.end() && delay > Threshold) Add(*item, delay, arguments);
}

void MessageList::CreateDoneNotificationByType(MessageType type, Kiln::TimeSpan delay,
                                               const Arguments& arguments, std::string_view exceptKey) {
    std::vector<LocalNotificationItem> fitting;
    std::ranges::copy_if(Items, std::back_inserter(fitting),
                         [&](const auto& item) { return item.type == type && item.locKey != exceptKey; });
    // A type without a fitting row adds nothing, and PickFrom isn't called with an empty list.
    if (!fitting.empty()) Add(Kiln::Random::Shared().PickFrom(fitting), delay, arguments);
}

} // namespace Quorvel::Tillwick
