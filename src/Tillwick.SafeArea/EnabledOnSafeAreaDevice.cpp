/*
 * Registers the component for scene files with its base's fields, plus m_enableOnTrue, which Setup
 * compares with the screen check.
 */
#include "Tillwick.SafeArea/EnabledOnSafeAreaDevice.h"

#include "Kiln/objects/Class.h"

namespace Quorvel {

static const Kiln::Listed<EnabledOnSafeAreaDevice> listed;

void EnabledOnSafeAreaDevice::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<EnabledOnSafeAreaDevice>(info).Base<SafeAreaSpecificBehaviour>().Field(
        "m_enableOnTrue", &EnabledOnSafeAreaDevice::m_enableOnTrue);
}

} // namespace Quorvel
