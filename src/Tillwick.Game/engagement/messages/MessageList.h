#pragma once

#include "Kiln/base/Format.h"
#include "Tillwick.Game/engagement/messages/Message.h"

#include <string>
#include <vector>

namespace Quorvel::Tillwick {

class ILocalizationService;

// A text that messages of the type can have: a row of "localnotifications".
struct LocalNotificationItem {
    MessageType type;
    std::string locKey;

    // Without those that can't be read, which are logged.
    static std::vector<LocalNotificationItem> ParseItems();
};

// The messages for one time away, as they come together. What has no text in the table gives none, and
// neither does what comes within five minutes or after months.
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
    // With the text of that key.
    void Add(const std::string& key, Kiln::TimeSpan delay, const Arguments& arguments = {});
    // For something that is done by then: with any text of the type but that one.
    void CreateDoneNotificationByType(MessageType type, Kiln::TimeSpan delay, const Arguments& arguments = {},
                                      std::string_view exceptKey = "");

private:
    const ILocalizationService& _texts;
    std::vector<Message> _messages;
};

// A part of the game that has something to tell who isn't there.
class IMessageSource {
public:
    virtual ~IMessageSource() = default;
    virtual void AddTo(MessageList& messages) const = 0;
};

} // namespace Quorvel::Tillwick
