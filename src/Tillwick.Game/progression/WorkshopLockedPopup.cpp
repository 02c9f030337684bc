/*
 * Looks up the first career level whose rewards unlock the workshop and offers a text with that
 * level.
 */
#include "Tillwick.Game/progression/WorkshopLockedPopup.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Game/config/ILocalizationService.h"
#include "Tillwick.Game/farm/GameService.h"

#include <algorithm>

namespace Quorvel::Tillwick {

static const Kiln::Listed<WorkshopLockedPopup> listed;

static bool OpensWorkshop(const CareerRewardData& level) {
    return std::ranges::any_of(level.Rewards, [](const Reward& reward) {
        // Other reward types are ruled out before their feature is read.
        return reward.Type == RewardType::unlock && reward.FeatureUnlock() == FeatureUnlock::workshop;
    });
}

void WorkshopLockedPopup::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<WorkshopLockedPopup>(info).Member("NeededLevel", &WorkshopLockedPopup::NeededLevel);
}

// Must run before NeededLevel, which uses both pointers unchecked. Only addresses are kept, so the
// services must outlive the popup.
void WorkshopLockedPopup::Init(const GameService& game, const ILocalizationService& texts) {
    _game = &game;
    _texts = &texts;
}

Kiln::Stream<std::string> WorkshopLockedPopup::NeededLevel() const {
    const auto level = std::ranges::find_if(_game->CareerRewardDatas, OpensWorkshop);
    // No level opens the workshop, so there is no text to give.
    if (level == _game->CareerRewardDatas.end()) return {};
    return Kiln::Just(_texts->Text("WorkshopLockedPopup.Description", {level->Level}));
}

} // namespace Quorvel::Tillwick
