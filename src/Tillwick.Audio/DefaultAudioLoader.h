#pragma once

#include "Tillwick.Audio/IAudioLoader.h"

#include <map>
#include <vector>

namespace Quorvel {

struct NamedClip {
    std::string name;
    AudioClip clip;
};

// Finds sounds in a list, or as NAME.wav in a folder. A file is read when its sound is first requested, and
// logged if it can't be read.
class DefaultAudioLoader : public IAudioLoader {
public:
    explicit DefaultAudioLoader(std::vector<NamedClip> clips, std::string folder = {})
        : Clips(std::move(clips)), _folder(std::move(folder)) {}

    // Raises an ArgumentError if two listed clips have the same name.
    std::optional<Kiln::Stream<AudioClip>> Load(const std::string& name) override;

    std::vector<NamedClip> Clips;

private:
    // Null if there is no readable file.
    AudioClip Read(const std::string& name) const;

    std::string _folder;
    std::map<std::string, AudioClip> _clips; // the list, and the files read so far
};

} // namespace Quorvel
