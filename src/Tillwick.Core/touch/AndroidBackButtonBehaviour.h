#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Core/touch/BackButtonRunner.h"

namespace Quorvel {

// Base of components that handle the back key. If several are enabled, the latest one gets it.
class AndroidBackButtonBehaviour : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

protected:
    // Returns what the key does. Called once.
    virtual std::function<void()> createAction() = 0;

private:
    Kiln::Need<BackButtonRunner> _runner{*this};
    BackButtonRunner::Action _action;
};

} // namespace Quorvel
