#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Kiln/streams/Stream.h"
#include "Tillwick.Game/farm/rewards/Reward.h"

#include <string>

namespace Quorvel::Tillwick {

class ILocalizationService;
class PlayerData;
class RewardService;

// What comes with an offer besides. A factor of what the player owns is told as the amount that it pays now.
class OfferResourceItem : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init(const Reward& reward, const PlayerData& player, const RewardService& rewards,
              const ILocalizationService& texts);
    static constexpr auto Injection = &OfferResourceItem::Init;

    Kiln::Stream<std::string> Amount() const;

private:
    Reward _reward;
    const PlayerData* _player = nullptr;
    const RewardService* _rewards = nullptr;
    const ILocalizationService* _texts = nullptr;
};

} // namespace Quorvel::Tillwick
