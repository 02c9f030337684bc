#pragma once

#include "Tillwick.Game/engagement/messages/desktop/MessageFile.h"

#include <optional>
#include <string>

// Shows messages on the player's desktop, through D-Bus.
namespace Quorvel::Tillwick::DesktopNotice {

// Returns nothing if no desktop responds.
std::optional<ShownNotice> Show(const std::string& title, const std::string& text,
                                const std::string& pictureFile);
void Close(const ShownNotice& notice);

} // namespace Quorvel::Tillwick::DesktopNotice
