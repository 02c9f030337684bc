#pragma once

#include "Kiln/base/Format.h"
#include "Tillwick.Game/engagement/messages/Message.h"

#include <string>
#include <vector>

namespace Quorvel::Tillwick {

class ILocalizationService;

// A row of the table "localnotifications": a text for messages of this type.
struct LocalNotificationItem {
    MessageType type;
    std::string locKey;

    // Reads the table. Rows that can't be read are logged and left out.
    static std::vector<LocalNotificationItem> ParseItems();
};

// Collects the messages for one time away. Leaves out those without a text in the table, and those that would
// come within five minutes or after more than 90 days.
class MessageList {
public:
    using Arguments = std::vector<Kiln::FormatValue>;
    static constexpr Kiln::TimeSpan Threshold{5 * Kiln::ticksPerMinute};
    static constexpr Kiln::TimeSpan Longest{90 * Kiln::ticksPerDay};

    MessageList(std::vector<LocalNotificationItem> items, const ILocalizationService& texts)
        : Items(std::move(items)), _texts(texts) {}

    const std::vector<LocalNotificationItem> Items;
    const std::vector<Message>& Messages() const { return _messages; }

    void Add(const LocalNotificationItem& item, Kiln::TimeSpan delay, const Arguments& arguments = {});
    // Adds the message with this key, if the table has it.
    void Add(const std::string& key, Kiln::TimeSpan delay, const Arguments& arguments = {});
    // Adds a message with a random text of the type, but never that of exceptKey.
    void CreateDoneNotificationByType(MessageType type, Kiln::TimeSpan delay, const Arguments& arguments = {},
                                      std::string_view exceptKey = "");

private:
    const ILocalizationService& _texts;
    std::vector<Message> _messages;
};

// A part of the game that has messages for players who are away.
class IMessageSource {
public:
    virtual ~IMessageSource() = default;
    virtual void AddTo(MessageList& messages) const = 0;
};

} // namespace Quorvel::Tillwick
