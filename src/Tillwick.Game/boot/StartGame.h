#pragma once

#include "Kiln/base/ProgramFolder.h"
#include "Kiln/base/Settings.h"
#include "Kiln/engine/Clock.h"
#include "Quorvel.Kestrun/local/Transport.h"

#include <memory>
#include <string>

namespace Quorvel::Tillwick {

// Returns the player's settings. If the game was installed from a package, the package fills in missing ones
// and always sets SigningKey, because its tables are signed with that key.
Kiln::Settings ReadSettings(const std::string& file = Kiln::Settings::DefaultPath(),
                            const std::string& fileOfPackage = Kiln::ProgramFolder() / "settings.conf");

// Sets what must be known before there is an engine: the game's name and version, its folders, and the keys
// of its tables.
void SetUpGame(const std::string& dataPath);

// Returns the game's network. If the settings name no server, it uses one inside the game, which works
// offline and keeps its files in serverFolder, or with the player's if that is empty.
std::unique_ptr<Kestrun::Local::Transport> MakeNetwork(const Kiln::TimeSource& time,
                                                       std::string serverFolder = "");

// Makes the game use the server inside it, whatever the settings say. For programs that only test the game.
void UseServerInside();

} // namespace Quorvel::Tillwick
