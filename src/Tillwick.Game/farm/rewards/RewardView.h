#pragma once

#include "Kiln/canvas/Picture.h"
#include "Kiln/objects/SceneObject.h"
#include "Kiln/streams/Stream.h"
#include "Tillwick.Game/farm/rewards/Reward.h"

#include <string>

namespace Quorvel::Tillwick {

class ILocalizationService;
class PlayerData;

// A reward as screens show it: a picture, and how much it is.
class RewardView : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init(const Reward& reward, const PlayerData& player, const ILocalizationService& texts);
    static constexpr auto Injection = &RewardView::Init;

    Kiln::Stream<Kiln::Picture> Picture() const;
    Kiln::Stream<std::string> Amount() const;

    static std::string PictureOf(const Reward& reward);
    // "5", "2X", "1.2M"
    static std::string GetRewardAmountText(const Reward& reward, const PlayerData& player);

private:
    Reward _reward;
    const PlayerData* _player = nullptr;
    const ILocalizationService* _texts = nullptr;
};

} // namespace Quorvel::Tillwick
