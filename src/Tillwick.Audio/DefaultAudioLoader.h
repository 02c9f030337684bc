#pragma once

#include "Tillwick.Audio/IAudioLoader.h"

#include <map>
#include <vector>

namespace Quorvel {

struct NamedClip {
    std::string name;
    AudioClip clip;
};

// Has all its sounds in memory.
class DefaultAudioLoader : public IAudioLoader {
public:
    explicit DefaultAudioLoader(std::vector<NamedClip> clips) : Clips(std::move(clips)) {}
    // With every .wav file of the folder, named as the file. One that can't be read is logged and left out.
    static DefaultAudioLoader FromFolder(const std::string& folder);

    // Two clips of the same name make the first lookup fail.
    std::optional<Kiln::Stream<AudioClip>> Load(const std::string& name) override;

    std::vector<NamedClip> Clips;

private:
    std::map<std::string, AudioClip> _clips; // made from the list on the first lookup
};

} // namespace Quorvel
