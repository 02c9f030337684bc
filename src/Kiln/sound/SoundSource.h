#pragma once

#include "Kiln/objects/Component.h"
#include "Kiln/sound/Mixer.h"

namespace Kiln {

// Plays one clip at a time for its object: a loop, a theme, or anything whose volume and pitch change.
class SoundSource : public Component {
public:
    static void Describe(ClassInfo& info);

    void OnEnabled() override;
    void OnDisabled() override { Stop(); }

    void SetClip(std::shared_ptr<const SoundClip> clip);

    void Play();
    void Stop();

    float Volume() const { return _volume; }
    void SetVolume(float volume);
    void SetPitch(float pitch);
    // A muted source plays on silently.
    void SetMuted(bool muted);

    bool Loop = false;
    bool PlayOnCreation = false; // starts whenever its object becomes active
    float Hush = 0;              // how far it turns down loops without a Hush; 1 silences them

private:
    void ChangeVoice(const std::function<void(Voice&)>& change);

    std::shared_ptr<const SoundClip> _clip;
    std::shared_ptr<Voice> _voice;
    float _volume = 1;
    float _pitch = 1;
    bool _muted = false;
};

} // namespace Kiln
