#pragma once

#include "Kiln/streams/Subscription.h"
#include "Tillwick.Core/player/BaseData.h"
#include "Tillwick.Core/scene/SceneServiceProvider.h"

namespace Quorvel {

// Switches the mixer off while the player has both music and sounds off, so that the sound device is closed.
// The farm's settings apply, or those of the save until a farm is loaded.
class AudioSwitch {
public:
    AudioSwitch(const BaseData& player, const ISceneServiceProvider<BaseData>& farms);

private:
    Kiln::Subscription _settings;
};

} // namespace Quorvel
