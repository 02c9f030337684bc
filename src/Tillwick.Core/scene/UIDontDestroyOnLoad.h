#pragma once

#include "Kiln/objects/SceneObject.h"

namespace Quorvel {

// Keeps its object when another scene is loaded.
class UIDontDestroyOnLoad : public Kiln::Component {
public:
    void OnCreated() override { Object().KeepAcrossScenes(); }
};

} // namespace Quorvel
