#pragma once

#include "Kiln/objects/SceneObject.h"

namespace Quorvel {

// Base of components that depend on whether the screen has a notch or rounded corners. They check it once,
// when they are created.
class SafeAreaSpecificBehaviour : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnCreated() override;

    bool EnabledOnDevice = true; // false: ignores notches and rounded corners

protected:
    virtual bool isSafeAreaDevice() const;
    virtual void SetupOnce(bool enabled);
    virtual void Setup(bool enabled);
};

} // namespace Quorvel
