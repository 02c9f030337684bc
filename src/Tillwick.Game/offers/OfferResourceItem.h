#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Kiln/streams/Stream.h"
#include "Tillwick.Game/farm/rewards/Reward.h"

#include <string>

namespace Quorvel::Tillwick {

class ILanguageService;
class ILocalizationService;
class PlayerData;
class RewardService;

// The amount of a reward in an offer. If it multiplies what the player owns, this is its present worth.
class OfferResourceItem : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init(const Reward& reward) { _reward = reward; }
    static constexpr auto Injection = &OfferResourceItem::Init;

    Kiln::Stream<std::string> Amount() const;

private:
    std::string TimeText(const std::string& one, const std::string& several) const;

    Reward _reward;
    Kiln::Need<const PlayerData> _player{*this};
    Kiln::Need<const RewardService> _rewards{*this};
    Kiln::Need<const ILocalizationService> _texts{*this};
    Kiln::Need<const ILanguageService> _language{*this};
};

} // namespace Quorvel::Tillwick
