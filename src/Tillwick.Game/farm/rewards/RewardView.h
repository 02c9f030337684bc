#pragma once

#include "Kiln/canvas/Picture.h"
#include "Kiln/objects/SceneObject.h"
#include "Kiln/streams/Stream.h"
#include "Tillwick.Game/farm/rewards/Reward.h"

#include <string>

namespace Quorvel::Tillwick {

class ILocalizationService;
class PlayerData;

// Shows a reward's picture and amount. The amount is never updated: once the reward is paid, the next one
// might bring less.
class RewardView : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init(const Reward& reward, const PlayerData& player, const ILocalizationService& texts);
    static constexpr auto Injection = &RewardView::Init;

    Kiln::Stream<Kiln::Picture> Picture() const { return Kiln::Just(_picture); }
    Kiln::Stream<std::string> Amount() const { return Kiln::Just(_amount); }

    static std::string PictureOf(const Reward& reward);
    // "5", "2X", "1.2M"
    static std::string GetRewardAmountText(const Reward& reward, const PlayerData& player);

private:
    Kiln::Picture _picture;
    std::string _amount;
};

} // namespace Quorvel::Tillwick
