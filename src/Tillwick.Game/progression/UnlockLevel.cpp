/*
 * Builds the sentence that names the career level at which a chosen feature opens, from the
 * rewards of the levels and a text key.
 */
#include "Tillwick.Game/progression/UnlockLevel.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/progression/career/PlayerCareerConfigParser.h"
#include "Tillwick.Game/texts/ILocalizationService.h"

#include <algorithm>

namespace Quorvel::Tillwick {

static const Kiln::Listed<UnlockLevel> listed;

void UnlockLevel::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<UnlockLevel>(info)
        .Field("Feature", &UnlockLevel::_feature)
        .Field("Text", &UnlockLevel::_key)
        .Member("Sentence", &UnlockLevel::Sentence);
}

Kiln::Stream<std::string> UnlockLevel::Sentence() const {
    const auto opensIt = [this](const CareerRewardData& level) {
        return std::ranges::any_of(level.Rewards, [this](const Reward& reward) {
            // The type is tested first, so FeatureUnlock() is read from unlock rewards only.
            return reward.Type == RewardType::unlock && reward.FeatureUnlock() == _feature;
        });
    };
    // Takes the first match in list order. If no level opens the feature, the stream is empty.
    const auto level = std::ranges::find_if(_game->CareerRewardDatas, opensIt);
    if (level == _game->CareerRewardDatas.end()) return {};
    return Kiln::Just(_texts->Text(_key, {level->Level}));
}

} // namespace Quorvel::Tillwick
