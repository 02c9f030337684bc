#pragma once

#include "Kiln/base/DateTime.h"

#include <optional>
#include <string>
#include <vector>

namespace Quorvel::Tillwick {

// A message on the desktop, as whoever shows it knows it.
struct ShownNotice {
    std::string bus;
    std::string desktop; // its name there
    std::int64_t id = 0;
};

// The messages that wait for their time, and the last one that was shown: a file in the data folder. The game
// writes it when the player leaves; while nobody plays, the program that tells them goes on with it.
struct MessageFile {
    struct Pending {
        Kiln::DateTime at; // UTC, by the device's clock
        std::string text;
        std::string picture; // below the folder of assets
    };

    // A missing file is empty, and so is a damaged one, which is logged.
    static MessageFile Read(const std::string& dataFolder);
    void Write(const std::string& dataFolder) const;

    // The newest one whose time has come, or null.
    const Pending* NewestDue(Kiln::DateTime now) const;

    std::vector<Pending> pending; // by time
    std::optional<ShownNotice> shown;
};

} // namespace Quorvel::Tillwick
