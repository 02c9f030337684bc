/*
 * Keeps the mixer's switch in step with the settings through one subscription, which lasts as long
 * as this object.
 */
#include "Tillwick.Audio/AudioSwitch.h"

#include "Kiln/engine/Engine.h"
#include "Kiln/streams/CombineLatest.h"

#include <functional>

namespace Quorvel {

AudioSwitch::AudioSwitch(const BaseData& player, const ISceneServiceProvider<BaseData>& farms)
    : _settings(farms.Whenever()
                    .SwitchMap([](const BaseData* farmer) {
                        // When another farm arrives, SwitchMap drops the settings of the former
                        // one. Either setting alone keeps the mixer on.
                        return Kiln::CombineLatest(farmer->MusicOn, farmer->SoundsOn, std::logical_or());
                    })
                    .StartWith(player.MusicOn.Value() || player.SoundsOn.Value())
                    .Subscribe([](bool isOn) { Kiln::Engine::Current().mixer.SetOn(isOn); })) {}

} // namespace Quorvel
