#include "Tillwick.Game/boot/StartGame.h"

#include "Kiln/base/ApplicationFacts.h"
#include "Kiln/base/Settings.h"
#include "Tillwick.Game/config/TSVParser.h"

#include <filesystem>

namespace Quorvel::Tillwick {

void SetUpGame(const std::string& dataPath) {
    std::filesystem::create_directories(dataPath);
    auto facts = Kiln::ApplicationFacts::OfThisDevice("com.quorvel.brusk", "1.2", dataPath);
    facts.assetsPath = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "assets";
    Kiln::ApplicationFacts::Current() = facts;
    TSVParser::Start(Kiln::Settings(Kiln::Settings::DefaultPath()));
}

} // namespace Quorvel::Tillwick
