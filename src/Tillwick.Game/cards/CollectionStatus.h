#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Kiln/streams/Stream.h"

#include <string>

namespace Quorvel::Tillwick {

class GachaService;
class PlayerData;

// How far the player's album is: how many cards are ahead of the level that all have.
class CollectionStatus : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);

    Kiln::Stream<std::string> Progress() const;

private:
    Kiln::Need<const GachaService> _gacha{*this};
    Kiln::Need<const PlayerData> _player{*this};
};

} // namespace Quorvel::Tillwick
