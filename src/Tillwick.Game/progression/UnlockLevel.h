/*
 * Declares a component that a scene sets up with a feature and a text key, and that offers the
 * finished sentence as a stream.
 */
#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Kiln/streams/Stream.h"
#include "Tillwick.Game/farm/rewards/RewardType.h"

#include <string>

namespace Quorvel::Tillwick {

class GameService;
class ILocalizationService;

// Says at which level a feature opens.
class UnlockLevel : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);

    Kiln::Stream<std::string> Sentence() const;

private:
    Kiln::Need<const GameService> _game{*this};
    Kiln::Need<const ILocalizationService> _texts{*this};

    FeatureUnlock _feature = FeatureUnlock::workshop;
    // Key of the sentence; its text gets the level as the only argument.
    std::string _key;
};

} // namespace Quorvel::Tillwick
