#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Core/touch/BackButtonRunner.h"

namespace Quorvel {

// Base of what the back key can do. While several are enabled the key is for the latest one.
class AndroidBackButtonBehaviour : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

protected:
    // What the key does; asked for once.
    virtual std::function<void()> createAction() = 0;

private:
    Kiln::Need<BackButtonRunner> _runner{*this};
    BackButtonRunner::Action _action;
};

} // namespace Quorvel
