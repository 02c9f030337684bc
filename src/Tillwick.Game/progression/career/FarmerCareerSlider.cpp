#include "Tillwick.Game/progression/career/FarmerCareerSlider.h"

#include "Kiln/objects/Class.h"
#include "Kiln/streams/CombineLatest.h"
#include "Tillwick.Game/farm/GameService.h"

#include <algorithm>

namespace Quorvel::Tillwick {

static const Kiln::Listed<FarmerCareerSlider> listed;

void FarmerCareerSlider::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<FarmerCareerSlider>(info)
        .Field("ProgressAtLevel1", &FarmerCareerSlider::ProgressAtLevel1)
        .Member("Progress", &FarmerCareerSlider::Progress);
}

Kiln::Stream<float> FarmerCareerSlider::Progress() const {
    const auto steps = static_cast<float>(_game->CareerRewardDatas.size() - 1);
    const float oneLevel = (1 - ProgressAtLevel1) / std::max(steps, 1.0F);
    return Kiln::CombineLatest(_game->PlayerXp.PlayerLevel, _game->PlayerXp.LevelProgress,
                               [oneLevel, start = ProgressAtLevel1](std::int32_t level, float progress) {
                                   const auto claimed = static_cast<float>(level - 1);
                                   return std::min(
                                       1.0F, start + oneLevel * (claimed + std::clamp(progress, 0.0F, 1.0F)));
                               });
}

} // namespace Quorvel::Tillwick
