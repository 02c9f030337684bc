#include "Tillwick.Game/engagement/messages/desktop/ShowDueMessage.h"

#include "Kiln/base/Files.h"
#include "Kiln/base/ProgramFolder.h"
#include "Kiln/engine/Clock.h"
#include "Tillwick.Game/engagement/messages/desktop/DesktopNotice.h"
#include "Tillwick.Game/engagement/messages/desktop/WakeTimer.h"

#include <chrono>
#include <thread>

namespace Quorvel::Tillwick {

static const std::string& Folder() {
    static const std::string folder = Kiln::DataFolder();
    return folder;
}

static std::string PathOf(const std::string& picture) { return Kiln::ProgramFolder() / "assets" / picture; }

// Returns false if no desktop responds. Reads the file each time, because the game may withdraw the message.
static bool TryShow(Kiln::DateTime now) {
    auto file = MessageFile::Read(Folder());
    const auto* message = file.NewestDue(now);
    if (!message) return true;
    const auto notice = DesktopNotice::Show("Tillwick", message->text, PathOf(message->picture));
    if (!notice) return false;
    if (file.shown) DesktopNotice::Close(*file.shown);
    file.shown = notice;
    std::erase_if(file.pending, [now](const auto& each) { return each.at <= now; });
    file.Write(Folder());
    return true;
}

void ShowDueMessage() {
    const Kiln::DateTime now(Kiln::TimeSource::System().utcTicks());
    // Right after a login the desktop may still be starting.
    for (int second = 0; second < 60 && !TryShow(now); ++second)
        std::this_thread::sleep_for(std::chrono::seconds(1));
    const auto& pending = MessageFile::Read(Folder()).pending;
    if (pending.empty() || pending.back().at <= now) WakeTimer::Set({});
}

} // namespace Quorvel::Tillwick
