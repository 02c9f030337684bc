#include "Tillwick.Game/progression/career/FarmerCareerContext.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/rewards/RewardView.h"
#include "Tillwick.Game/progression/career/PlayerCareerConfigParser.h"
#include "Tillwick.Game/progression/career/PlayerXp.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/texts/ILocalizationService.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<FarmerCareerContext> listed;

void FarmerCareerContext::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<FarmerCareerContext>(info)
        .Member("PlayerXP", &FarmerCareerContext::PlayerXP)
        .Member("Title", &FarmerCareerContext::Title)
        .Member("NextLevel", &FarmerCareerContext::NextLevel)
        .Member("NextReward", &FarmerCareerContext::NextReward)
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

Kiln::Stream<std::string> FarmerCareerContext::NextReward() const {
    return _game->Player.Level.Map([this](std::int32_t level) -> std::string {
        const auto& rows = _game->CareerRewardDatas;
        if (static_cast<std::size_t>(level) >= rows.size()) return {};
        const auto& next = rows[static_cast<std::size_t>(level)]; // the first row is level 1
        const auto name = _texts->Text("FarmerCareer.Item." + next.CareerItem);
        if (next.Rewards.empty() || next.Rewards.front().Type == RewardType::unlock) return name;
        return name + ": " + RewardView::GetRewardAmountText(next.Rewards.front(), _game->Player);
    });
}

} // namespace Quorvel::Tillwick
