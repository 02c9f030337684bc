#pragma once

#include "Kiln/base/ProgramFolder.h"
#include "Kiln/base/Settings.h"
#include "Kiln/engine/Clock.h"
#include "Quorvel.Kestrun/local/Transport.h"

#include <memory>
#include <string>

namespace Quorvel::Tillwick {

// The player's settings. What they leave open is taken from those of a package, and the key of its tables
// always.
Kiln::Settings ReadSettings(const std::string& file = Kiln::Settings::DefaultPath(),
                            const std::string& fileOfPackage = Kiln::ProgramFolder() / "settings.conf");

// What must be known before there is an engine: the game's name and version, its folders, and the keys of its
// tables.
void SetUpGame(const std::string& dataPath);

// The game's network, with a server inside for players without another one. It needs no network of the
// device. The folder is for the server's files; without one they lie with the player's.
std::unique_ptr<Kestrun::Local::Transport> MakeNetwork(const Kiln::TimeSource& time,
                                                       std::string serverFolder = "");

// From now on the game uses the server inside, whatever the settings say. For all that only tries the game.
void UseServerInside();

} // namespace Quorvel::Tillwick
