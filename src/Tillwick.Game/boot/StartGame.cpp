/*
 * Prepares the process before the engine runs: reads the settings in two layers, fills in the
 * application's facts, starts the tables and builds the network. SetUpGame must come before
 * MakeNetwork, because it replaces the current facts as a whole and would drop the network check
 * stored there.
 */
#include "Tillwick.Game/boot/StartGame.h"

#include "Kiln/base/ApplicationFacts.h"
#include "Quorvel.Kestrun/local/ServerAddress.h"
#include "Tillwick.Game/config/TSVParser.h"

#include <cstdlib>
#include <filesystem>

namespace Quorvel::Tillwick {

using Kestrun::Local::ServerAddress;
using Kestrun::Local::Transport;

Kiln::Settings ReadSettings(const std::string& file, const std::string& fileOfPackage) {
    const Kiln::Settings ofPackage(fileOfPackage);
    Kiln::Settings settings(file, ofPackage);
    // As a fallback alone, the package would lose to a key in the player's file. Without a package
    // that key stays.
    if (std::filesystem::exists(fileOfPackage)) settings.Set("SigningKey", ofPackage.Text("SigningKey"));
    return settings;
}

void SetUpGame(const std::string& dataPath) {
    std::filesystem::create_directories(dataPath);
    auto facts = Kiln::ApplicationFacts::OfThisDevice("com.quorvel.brusk", Consts::GameVersion, dataPath);
    facts.assetsPath = Kiln::ProgramFolder() / "assets";
    Kiln::ApplicationFacts::Current() = facts;
    try {
        TSVParser::Start(ReadSettings());
    } catch (const Kiln::ArgumentError& error) { // an invalid key
        // The message gets the path of the file, so that the player knows where to correct the
        // key.
        throw Kiln::ArgumentError(Kiln::Settings::DefaultPath() + ": " + error.what());
    }
}

std::unique_ptr<Transport> MakeNetwork(const Kiln::TimeSource& time, std::string serverFolder) {
    const ServerAddress server{ReadSettings()};
    auto network =
        std::make_unique<Transport>(serverFolder.empty() ? server.DataPath() : std::move(serverFolder), time);
    // The check refers to the Transport itself, which stays in place when the pointer is returned.
    // It must outlive every use of the check.
    if (server.IsInside())
        Kiln::ApplicationFacts::Current().isNetworkReachable = [&network = *network] {
            return !network.IsOff;
        };
    return network;
}

void UseServerInside() {
    // The 1 replaces a value that is already set. Call this before MakeNetwork, which works out
    // the address once.
    setenv(Consts::KestrunProductionServerHost.data(), ServerAddress::Inside.data(), 1);
}

} // namespace Quorvel::Tillwick
