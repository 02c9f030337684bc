#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Kiln/streams/Stream.h"
#include "Tillwick.Game/farm/rewards/RewardType.h"

#include <string>

namespace Quorvel::Tillwick {

class GameService;
class ILocalizationService;

// Tells at which level something opens.
class UnlockLevel : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init(const GameService& game, const ILocalizationService& texts);
    static constexpr auto Injection = &UnlockLevel::Init;

    Kiln::Stream<std::string> Sentence() const;

private:
    FeatureUnlock _feature = FeatureUnlock::workshop;
    std::string _key;

    const GameService* _game = nullptr;
    const ILocalizationService* _texts = nullptr;
};

} // namespace Quorvel::Tillwick
