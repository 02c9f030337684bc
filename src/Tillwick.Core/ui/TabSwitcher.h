#pragma once

#include "Kiln/objects/SceneObject.h"

#include <vector>

namespace Quorvel {

// Shows one of several tabs.
class TabSwitcher : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void ActivateTab(const Kiln::Ref<Kiln::SceneObject>& tab);

    std::vector<Kiln::Ref<Kiln::SceneObject>> Tabs;
};

} // namespace Quorvel
