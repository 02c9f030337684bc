#pragma once

#include "Kiln/objects/SceneObject.h"

namespace Quorvel {

// Base of what looks different on screens with a notch or rounded corners. It decides once, when its object
// is created.
class SafeAreaSpecificBehaviour : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnCreated() override;

    bool EnabledOnDevice = true; // false: as on a screen without any

protected:
    virtual bool isSafeAreaDevice() const;
    virtual void SetupOnce(bool enabled);
    virtual void Setup(bool enabled);
};

} // namespace Quorvel
