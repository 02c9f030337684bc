/*
 * Looks for a sound in the listed clips first and then in the folder, and keeps what it finds in
 * one map, so that a listed clip wins over a file of the same name.
 */
#include "Tillwick.Audio/DefaultAudioLoader.h"

#include "Kiln/base/Error.h"
#include "Kiln/base/Log.h"
#include "Tillwick.Core/log/Debug.h"

#include <filesystem>

namespace Quorvel {

std::optional<Kiln::Stream<AudioClip>> DefaultAudioLoader::Load(const std::string& name) {
    if (_clips.empty()) {
        // Filled apart and moved only when complete. After a duplicate name, _clips is still
        // empty, so the next call raises the error again instead of using half a list.
        std::map<std::string, AudioClip> clips;
        for (const auto& each : Clips)
            if (!clips.emplace(each.name, each.clip).second)
                throw Kiln::ArgumentError("There are two sounds named " + each.name + ".");
        _clips = std::move(clips);
    }
    const auto found = _clips.find(name);
    if (found != _clips.end()) return Kiln::Just(found->second);
    // Only a clip that was read is kept. A missing or broken file is tried again at the next
    // request.
    if (const auto clip = Read(name)) return Kiln::Just(_clips[name] = clip);
    Debug::LogWarning("Audioclip not defined for key: " + name);
    return std::nullopt;
}

AudioClip DefaultAudioLoader::Read(const std::string& name) const {
    const std::string path = _folder + "/" + name + ".wav";
    AudioClip clip;
    if (std::filesystem::exists(path))
        Kiln::RunSafely("reading the sound " + name, [&] { clip = Kiln::SoundClip::FromFile(path); });
    return clip;
}

} // namespace Quorvel
