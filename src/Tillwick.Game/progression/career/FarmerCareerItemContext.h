#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Kiln/streams/Property.h"
#include "Tillwick.Game/progression/career/PlayerCareerConfigParser.h"

#include <string>

namespace Quorvel::Tillwick {

class GameService;

// One level of the farmer's career, as its node on the track and its popup show it.
class FarmerCareerItemContext : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnCreated() override;

    Kiln::Stream<std::string> ItemName() const { return Kiln::Just(_data->CareerItem); }
    Kiln::Stream<std::string> Level() const { return Kiln::Just(std::to_string(_data->Level)); }
    Kiln::Stream<std::string> Requirement() const; // "250 XP"
    Kiln::Stream<std::string> AmountText() const;  // of the first reward
    Kiln::Derived<bool> IsNext;
    Kiln::Derived<bool> CanUpgrade; // whether it is the next level, with enough experience for it
    Kiln::Derived<bool> IsClaimed;
    // Animator triggers: locked, lockedReady, unlocking, idle. A level claimed earlier sends none.
    Kiln::Stream<std::string> AnimatorTriggers() const;

    // Claims the level.
    void Upgrade();
    // Claims a level that is ready. Its rewards fly off from the badge.
    static void Claim(GameService& game, const CareerRewardData& level, const Kiln::SceneObject& badge);

private:
    Kiln::Need<const CareerRewardData> _data{*this};
    Kiln::Need<GameService> _game{*this};
    Kiln::Ref<Kiln::SceneObject> _badge; // where the rewards fly off
};

} // namespace Quorvel::Tillwick
