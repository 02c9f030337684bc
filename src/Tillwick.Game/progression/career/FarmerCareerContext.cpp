/*
 * Derives the career page's texts and the next level from the player's saved level and experience.
 * NextRow is the one place that picks the next row, and both NextItem and ClaimNextLevel rely on
 * it. A claim goes through FarmerCareerItemContext::Claim, which raises the level, and the streams
 * mapped from the level follow.
 */
#include "Tillwick.Game/progression/career/FarmerCareerContext.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/progression/career/FarmerCareerItemContext.h"
#include "Tillwick.Game/progression/career/PlayerXp.h"
#include "Tillwick.Game/save/PlayerData.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<FarmerCareerContext> listed;

void FarmerCareerContext::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<FarmerCareerContext>(info)
        .Field("Badge", &FarmerCareerContext::_badge)
        .Member("PlayerXP", &FarmerCareerContext::PlayerXP)
        .Member("Title", &FarmerCareerContext::Title)
        .Member("NextLevel", &FarmerCareerContext::NextLevel)
        .Member("NextItem", &FarmerCareerContext::NextItem)
        .Member("GeneratedEnoughNodes", &FarmerCareerContext::GeneratedEnoughNodes)
        .Member("GeneratedAllNodes", &FarmerCareerContext::GeneratedAllNodes)
        .Operation("ClaimNextLevel", &FarmerCareerContext::ClaimNextLevel);
}

Kiln::Stream<std::int64_t> FarmerCareerContext::PlayerXP() const {
    return _game->Player.Experience.Map(PlayerXp::Shown);
}

Kiln::Stream<std::string> FarmerCareerContext::Title() const {
    return _game->PlayerXp.CurrentLevel.Map([](const PlayerXpLevel& level) { return level.titleKey; });
}

// Keeps counting after the last row, where NextRow is already null.
Kiln::Stream<std::int32_t> FarmerCareerContext::NextLevel() const {
    return _game->Player.Level.Map([](std::int32_t level) { return level + 1; });
}

Kiln::Stream<std::string> FarmerCareerContext::NextItem() const {
    // The level only triggers the update, as NextRow reads it again. After the last row the key is
    // empty.
    return _game->Player.Level.Map([this](std::int32_t) {
        const auto* next = NextRow();
        return next ? "FarmerCareer.Item." + next->CareerItem : "";
    });
}

const CareerRewardData* FarmerCareerContext::NextRow() const {
    const auto& rows = _game->CareerRewardDatas;
    // At level 3 this is index 3, the fourth row, for level 4. That needs rows without gaps, in
    // order of level. The pointer refers into the game's own list, so it must not be kept if that
    // list changes.
    const auto next = static_cast<std::size_t>(_game->Player.Level.Value()); // the first row is level 1
    return next < rows.size() ? &rows[next] : nullptr;
}

void FarmerCareerContext::ClaimNextLevel() {
    const auto* next = NextRow();
    // Claim checks nothing itself, so both conditions belong here.
    if (next && _game->PlayerXp.CanUpgrade.Value()) FarmerCareerItemContext::Claim(*_game, *next, *_badge);
}

} // namespace Quorvel::Tillwick
