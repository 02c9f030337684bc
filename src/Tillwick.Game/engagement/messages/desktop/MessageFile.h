#pragma once

#include "Kiln/base/DateTime.h"

#include <optional>
#include <string>
#include <vector>

namespace Quorvel::Tillwick {

// Identifies a message that a desktop shows, so that it can be closed.
struct ShownNotice {
    std::string bus;
    std::string desktop; // its name on the bus
    std::int64_t id = 0;
};

// A file in the data folder with the pending messages and the last one shown. The game writes it when the
// player leaves. While nobody plays, the program that shows the messages updates it.
struct MessageFile {
    struct Pending {
        Kiln::DateTime at; // UTC, by the device's clock
        std::string text;
        std::string picture; // path below the folder of assets
    };

    // Empty if the file is missing or damaged. Damage is logged.
    static MessageFile Read(const std::string& dataFolder);
    void Write(const std::string& dataFolder) const;

    // The latest message that is due, or null.
    const Pending* NewestDue(Kiln::DateTime now) const;

    std::vector<Pending> pending; // sorted by time
    std::optional<ShownNotice> shown;
};

} // namespace Quorvel::Tillwick
