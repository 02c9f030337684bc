#pragma once

#include "Tillwick.SafeArea/SafeAreaSpecificBehaviour.h"

namespace Quorvel {

// Shows its object only on screens with a notch or rounded corners, or only on all others.
class EnabledOnSafeAreaDevice : public SafeAreaSpecificBehaviour {
public:
    static void Describe(Kiln::ClassInfo& info);

protected:
    void Setup(bool enabled) override { Object().SetActive(enabled == m_enableOnTrue); }

private:
    bool m_enableOnTrue = true; // false: only on the others
};

} // namespace Quorvel
