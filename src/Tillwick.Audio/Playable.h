#pragma once

namespace Quorvel {

// A sound of the scene that is played once: always the same one, or one of several.
class Playable {
public:
    virtual ~Playable() = default;
    virtual void Play() = 0;
};

} // namespace Quorvel
