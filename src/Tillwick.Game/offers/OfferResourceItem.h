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

// The amount of a reward in an offer, as a text. For a reward that multiplies coins or seeds, this is the
// number that it brings now.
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
