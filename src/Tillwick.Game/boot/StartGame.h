#pragma once

#include "Kiln/base/ProgramFolder.h"
#include "Kiln/base/Settings.h"
#include "Kiln/engine/Clock.h"
#include "Quorvel.Kestrun/local/Transport.h"

#include <memory>
#include <string>

namespace Quorvel::Tillwick {

// Returns the player's settings. Those of a package fill the gaps, and always provide the key of its tables.
Kiln::Settings ReadSettings(const std::string& file = Kiln::Settings::DefaultPath(),
                            const std::string& fileOfPackage = Kiln::ProgramFolder() / "settings.conf");

// Sets what must be known before there is an engine: the game's name and version, its folders, and the keys
// of its tables.
void SetUpGame(const std::string& dataPath);

// Returns the game's network, with a server inside the game for settings that name no other. That server
// works offline. The folder is for its files, otherwise kept with the player's.
std::unique_ptr<Kestrun::Local::Transport> MakeNetwork(const Kiln::TimeSource& time,
                                                       std::string serverFolder = "");

// Makes the game use the server inside it, whatever the settings say. For programs that only test the game.
void UseServerInside();

} // namespace Quorvel::Tillwick
