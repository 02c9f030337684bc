#include "Tillwick.Audio/DefaultAudioLoader.h"

#include "Kiln/base/Error.h"
#include "Kiln/base/Log.h"
#include "Tillwick.Core/log/Debug.h"

#include <filesystem>

namespace Quorvel {

DefaultAudioLoader DefaultAudioLoader::FromFolder(const std::string& folder) {
    std::vector<NamedClip> clips;
    std::error_code missing;
    for (const auto& file : std::filesystem::directory_iterator(folder, missing)) {
        if (file.path().extension() != ".wav") continue;
        const std::string name = file.path().stem();
        Kiln::RunSafely("reading the sound " + name,
                        [&] { clips.push_back({name, Kiln::SoundClip::FromFile(name, file.path())}); });
    }
    if (missing) Debug::LogWarning("There are no sounds in " + folder + ": " + missing.message());
    return DefaultAudioLoader(std::move(clips));
}

std::optional<Kiln::Stream<AudioClip>> DefaultAudioLoader::Load(const std::string& name) {
    if (_clips.empty()) {
        std::map<std::string, AudioClip> clips;
        for (const auto& each : Clips)
            if (!clips.emplace(each.name, each.clip).second)
                throw Kiln::ArgumentError("There are two sounds named " + each.name + ".");
        _clips = std::move(clips);
    }
    const auto found = _clips.find(name);
    if (found != _clips.end()) return Kiln::Just(found->second);
    Debug::LogWarning("Audioclip not defined for key: " + name);
    return std::nullopt;
}

} // namespace Quorvel
