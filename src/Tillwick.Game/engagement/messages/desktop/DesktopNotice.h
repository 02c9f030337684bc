#pragma once

#include "Tillwick.Game/engagement/messages/desktop/MessageFile.h"

#include <optional>
#include <string>

// A message on the player's desktop, through the bus on which its programs talk.
namespace Quorvel::Tillwick::DesktopNotice {

// Nothing when no desktop listens.
std::optional<ShownNotice> Show(const std::string& title, const std::string& text,
                                const std::string& pictureFile);
void Close(const ShownNotice& notice);

} // namespace Quorvel::Tillwick::DesktopNotice
