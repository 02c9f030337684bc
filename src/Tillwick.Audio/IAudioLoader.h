#pragma once

#include "Kiln/sound/SoundClip.h"
#include "Kiln/streams/Stream.h"

#include <memory>
#include <optional>
#include <string>

namespace Quorvel {

using AudioClip = std::shared_ptr<const Kiln::SoundClip>;

// Knows the game's sounds by name.
struct IAudioLoader {
    virtual ~IAudioLoader() = default;
    // Returns a stream that sends the clip once, or nothing for an unknown name.
    virtual std::optional<Kiln::Stream<AudioClip>> Load(const std::string& name) = 0;
};

} // namespace Quorvel
