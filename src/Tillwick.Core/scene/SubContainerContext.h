#pragma once

#include "Kiln/objects/SceneObject.h"

namespace Quorvel {

// Marks a copy that has a container of its own, so that components below can find it.
class SubContainerContext : public Kiln::Component {
public:
    std::shared_ptr<Kiln::Container> Container() const { return Object().Context(); }
};

} // namespace Quorvel
