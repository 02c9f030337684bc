#pragma once

#include "Kiln/canvas/Picture.h"
#include "Kiln/objects/SceneObject.h"
#include "Kiln/streams/Stream.h"

#include <string>

namespace Quorvel::Tillwick {

class GachaService;
class PlayerData;

// The progress of the player's album: the level that all cards have reached, and how many are ahead of it.
class CollectionStatus : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);

    Kiln::Stream<Kiln::Picture> Picture() const;
    Kiln::Stream<std::string> Progress() const;

private:
    Kiln::Need<const GachaService> _gacha{*this};
    Kiln::Need<const PlayerData> _player{*this};
};

} // namespace Quorvel::Tillwick
