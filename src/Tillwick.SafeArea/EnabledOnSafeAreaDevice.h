#pragma once

#include "Tillwick.SafeArea/SafeAreaSpecificBehaviour.h"

namespace Quorvel {

// Shows its object only on screens with a notch or rounded corners, or only on all others.
class EnabledOnSafeAreaDevice : public SafeAreaSpecificBehaviour {
public:
    static void Describe(Kiln::ClassInfo& info);

    bool m_enableOnTrue = true;

protected:
    void Setup(bool enabled) override { Object().SetActive(enabled == m_enableOnTrue); }
};

} // namespace Quorvel
