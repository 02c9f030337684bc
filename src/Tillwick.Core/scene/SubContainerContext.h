#pragma once

#include "Kiln/objects/SceneObject.h"

namespace Quorvel {

// Stands on a copy that has a container of its own, for the components below that look for it.
class SubContainerContext : public Kiln::Component {
public:
    std::shared_ptr<Kiln::Container> Container() const { return Object().Context(); }
};

} // namespace Quorvel
