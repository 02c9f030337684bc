#pragma once

#include "Kiln/objects/SceneObject.h"

#include <vector>

namespace Quorvel {

// Shows one of several objects, picked anew for each copy.
class RandomChoice : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnCreated() override;

    std::vector<Kiln::Ref<Kiln::SceneObject>> objectPool;
    int currentIndex = 0; // of the one that is shown
};

} // namespace Quorvel
