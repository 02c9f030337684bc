#include "Tillwick.Game/progression/career/FarmerCareerContext.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/save/PlayerData.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<FarmerCareerContext> listed;

void FarmerCareerContext::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<FarmerCareerContext>(info)
        .Member("PlayerXP", &FarmerCareerContext::PlayerXP)
        .Member("Title", &FarmerCareerContext::Title)
        .Member("NextLevel", &FarmerCareerContext::NextLevel)
        .Member("GeneratedEnoughNodes", &FarmerCareerContext::GeneratedEnoughNodes)
        .Member("GeneratedAllNodes", &FarmerCareerContext::GeneratedAllNodes);
}

Kiln::Stream<std::int64_t> FarmerCareerContext::PlayerXP() const {
    return _game->Player.Experience.Map(
        [](float experience) { return static_cast<std::int64_t>(experience); });
}

Kiln::Stream<std::string> FarmerCareerContext::Title() const {
    return _game->PlayerXp.CurrentLevel.Map([](const PlayerXpLevel& level) { return level.titleKey; });
}

Kiln::Stream<std::int32_t> FarmerCareerContext::NextLevel() const {
    return _game->Player.Level.Map([](std::int32_t level) { return level + 1; });
}

} // namespace Quorvel::Tillwick
