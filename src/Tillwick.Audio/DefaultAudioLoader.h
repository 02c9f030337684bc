#pragma once

#include "Tillwick.Audio/IAudioLoader.h"

#include <map>
#include <vector>

namespace Quorvel {

struct NamedClip {
    std::string name;
    AudioClip clip;
};

// Has its sounds in a list, and those of a folder in .wav files of their names. A file is read when its sound
// is first asked for; one that can't be read is logged.
class DefaultAudioLoader : public IAudioLoader {
public:
    explicit DefaultAudioLoader(std::vector<NamedClip> clips, std::string folder = {})
        : Clips(std::move(clips)), _folder(std::move(folder)) {}

    // Two clips of the same name make the first lookup fail.
    std::optional<Kiln::Stream<AudioClip>> Load(const std::string& name) override;

    std::vector<NamedClip> Clips;

private:
    // Null when there is none.
    AudioClip Read(const std::string& name) const;

    std::string _folder;
    std::map<std::string, AudioClip> _clips; // begun with the list on the first lookup
};

} // namespace Quorvel
