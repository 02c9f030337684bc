/*
 * Connects a sound source to its clip and to the player's setting. Construct makes sure that there
 * is a source, then lets the arriving clip fill it and the setting mute it. The other methods use
 * that source and so need Construct to have run.
 */
#include "Tillwick.Audio/DynamicAudioSource.h"

#include "Kiln/engine/Engine.h"
#include "Kiln/objects/Class.h"
#include "Kiln/tasks/Routine.h"

namespace Quorvel {

static const Kiln::Listed<DynamicAudioSource> listed;

void DynamicAudioSource::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<DynamicAudioSource>(info)
        .Field("isMusic", &DynamicAudioSource::isMusic)
        .Field("name", &DynamicAudioSource::name)
        .Field("source", &DynamicAudioSource::source)
        .Operation("Play", &DynamicAudioSource::Play)
        .Operation("Stop", &DynamicAudioSource::Stop);
}

void DynamicAudioSource::Construct(BaseData& baseData, AudioService& audioService) {
    if (!source) source = Object().AddComponent<Kiln::SoundSource>();
    // If no sound has this name, the source stays without a clip, but the setting is still
    // followed.
    if (const auto loaded = audioService.GetClip(name))
        Add(loaded->Subscribe([this](const AudioClip& clip) {
            // The clip may arrive later than this call, so a source that plays on creation is
            // started here, once it has something to play.
            source->SetClip(clip);
            if (source->PlayOnCreation) source->Play();
        }));
    const auto& isOn = isMusic ? baseData.MusicOn : baseData.SoundsOn;
    Add(isOn.Subscribe([this](bool on) { source->SetMuted(!on); }));
}

void DynamicAudioSource::Play() { source->Play(); }

void DynamicAudioSource::Stop() { source->Stop(); }

void DynamicAudioSource::fadeTo(float volume, Kiln::TimeSpan duration) {
    // Needs the qualifier, because this class's own Play hides the one that runs routines.
    Component::Play(Fade(volume, duration.TotalSeconds()));
}

Kiln::Routine DynamicAudioSource::Fade(float volume, double seconds) {
    const auto& clock = Kiln::Engine::Current().clock;
    const double end = clock.Time() + seconds;
    // Change of volume per second: from 1 to 0.25 in 3 seconds it is -0.25, so a frame of 0.02
    // seconds lowers the volume by 0.005.
    const double step = (volume - source->Volume()) / seconds;
    while (true) {
        co_await Kiln::Frames(1);
        // Comes before the step is used, so a duration of zero ends here and its division by zero
        // has no effect. The exact volume is set after the loop, whatever the frames added up to.
        if (clock.Time() >= end) break;
        source->SetVolume(source->Volume() + static_cast<float>(clock.FrameSeconds() * step));
    }
    source->SetVolume(volume);
}

} // namespace Quorvel
