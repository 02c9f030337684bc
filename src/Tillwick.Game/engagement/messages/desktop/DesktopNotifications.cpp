/*
 * Keeps the file of messages and the system's wake times in step. SetNotifications replaces the
 * pending messages and writes the file before it calls WakeAt, so a program started at such a time
 * finds its message. Both methods read the file first, to preserve the part that they don't
 * change.
 */
#include "Tillwick.Game/engagement/messages/desktop/DesktopNotifications.h"

#include "Kiln/base/ApplicationFacts.h"
#include "Kiln/engine/Engine.h"
#include "Tillwick.Game/engagement/messages/desktop/DesktopNotice.h"
#include "Tillwick.Game/engagement/messages/desktop/MessageFile.h"

#include <algorithm>

namespace Quorvel::Tillwick {

// All messages show the farm's bird, except those about coupons.
static const char* PictureOf(MessageType type) {
    const bool isCoupon = type == MessageType::couponWaiting || type == MessageType::couponEndsSoon;
    return isCoupon ? "bundles/Coupon/Atlases/Coupon/ticket.png" : "art/chickadee/perched.png";
}

static const std::string& Folder() { return Kiln::ApplicationFacts::Current().dataPath; }

void DesktopNotifications::SetNotifications(const std::vector<Message>& messages) {
    auto file = MessageFile::Read(Folder());
    file.pending.clear();
    // Timers know whole seconds only.
    const auto now = Kiln::Engine::Current().clock.UtcTicks() / Kiln::ticksPerSecond;
    // Clock and delay are each cut to whole seconds: at 100.9 s with a delay of 5.7 s, the message
    // is due at 105 s.
    for (const auto& message : messages)
        file.pending.push_back(
            {Kiln::DateTime((now + message.Delay.Ticks() / Kiln::ticksPerSecond) * Kiln::ticksPerSecond),
             message.Text, PictureOf(message.Type)});
    // NewestDue searches by halves, and ShowDueMessage takes the last entry for the latest.
    std::ranges::sort(file.pending, {}, &MessageFile::Pending::at);
    file.Write(Folder());

    std::vector<Kiln::DateTime> times;
    std::ranges::transform(file.pending, std::back_inserter(times), &MessageFile::Pending::at);
    WakeAt(times);
}

void DesktopNotifications::ClearShowingNotifications() {
    auto file = MessageFile::Read(Folder());
    if (!file.shown) return;
    DesktopNotice::Close(*file.shown);
    file.shown.reset();
    file.Write(Folder());
}

} // namespace Quorvel::Tillwick
