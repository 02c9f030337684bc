/*
 * Connects a component to the mixer's voices. Play hands the mixer a voice with the current
 * settings, and _voice stays as the handle through which the setters reach it. Each setter also
 * stores its value for the next Play, whereas Loop and Hush are only read when Play starts a
 * voice.
 */
#include "Kiln/sound/SoundSource.h"

#include "Kiln/engine/Engine.h"
#include "Kiln/objects/Class.h"

#include <utility>

namespace Kiln {

static const Listed<SoundSource> listed;

void SoundSource::Describe(ClassInfo& info) {
    Class<SoundSource>(info)
        .Field("Loop", &SoundSource::Loop)
        .Field("PlayOnCreation", &SoundSource::PlayOnCreation)
        .Field("Hush", &SoundSource::Hush)
        .Field("Volume", &SoundSource::_volume)
        .Field("Pitch", &SoundSource::_pitch)
        .Operation("Play", &SoundSource::Play)
        .Operation("Stop", &SoundSource::Stop);
}

void SoundSource::OnEnabled() {
    if (PlayOnCreation && !_voice) Play(); // the code that set the clip may already have started it
}

void SoundSource::SetClip(std::shared_ptr<const SoundClip> clip) {
    // The old voice fades out with its own reference to the old clip. The new clip is silent until
    // Play is called.
    Stop();
    _clip = std::move(clip);
}

void SoundSource::Play() {
    if (!_clip || !IsActive()) return;
    // A sound that is still playing fades out while the new voice starts from the beginning.
    Stop();
    _voice = Engine::Current().mixer.Play({_clip, _volume, _pitch, Loop, _muted, Hush});
}

void SoundSource::Stop() {
    // The mixer holds the voice too, so it can finish the fade after _voice is released: a loop at
    // volume 0.5 takes half a second, other sounds end with the next block mixed.
    ChangeVoice([](Voice& voice) { voice.fadesOut = true; });
    _voice.reset();
}

void SoundSource::SetVolume(float volume) {
    _volume = volume;
    ChangeVoice([volume](Voice& voice) { voice.volume = volume; });
}

void SoundSource::SetPitch(float pitch) {
    _pitch = pitch;
    ChangeVoice([pitch](Voice& voice) { voice.pitch = pitch; });
}

void SoundSource::SetMuted(bool muted) {
    _muted = muted;
    ChangeVoice([muted](Voice& voice) { voice.muted = muted; });
}

// Goes through the mixer's lock, because the sound device may be mixing the voice on another
// thread. The change must not call the mixer itself, as the lock can't be taken twice.
void SoundSource::ChangeVoice(const std::function<void(Voice&)>& change) {
    if (_voice) Engine::Current().mixer.Change(*_voice, change);
}

} // namespace Kiln
