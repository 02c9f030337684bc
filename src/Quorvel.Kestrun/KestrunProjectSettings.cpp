/*
 * Reads the project's backend settings from the assets, fills in a default environment and refuses
 * to go on without an id or a host.
 */
#include "Quorvel.Kestrun/KestrunProjectSettings.h"

#include "Kiln/base/ApplicationFacts.h"
#include "Kiln/base/Error.h"
#include "Kiln/base/Settings.h"
#include "Quorvel.Kestrun/core/KestrunHostUtility.h"

#include <filesystem>

namespace Quorvel::Kestrun {

KestrunProjectSettings KestrunProjectSettings::Resolve() {
    const auto path = Kiln::ApplicationFacts::Current().assetsPath + "/Kestrun/KestrunProjectSettings.conf";
    if (!std::filesystem::exists(path))
        throw Kiln::ArgumentError("Kestrun project settings asset not found at Resources path "
                                  "'Kestrun/KestrunProjectSettings'.");
    const Kiln::Settings file(path);
    // The host is checked below in its sanitized form, so one that Sanitize reduces to nothing
    // counts as missing too.
    KestrunProjectSettings settings{file.Text("GameId", ""), file.Text("ServerEnvironment", "dev"),
                                    KestrunHostUtility::Sanitize(file.Text("ServerHost", ""))};
    if (settings.GameId.empty()) throw Kiln::ArgumentError("KestrunProjectSettings.GameId is required.");
    if (settings.ServerHost.empty())
        throw Kiln::ArgumentError("KestrunProjectSettings.ServerHost is required.");
    // The default above covers a missing key; this covers a key whose value is empty.
    if (settings.ServerEnvironment.empty()) settings.ServerEnvironment = "dev";
    return settings;
}

} // namespace Quorvel::Kestrun
