#pragma once

#include "Kiln/objects/Curve.h"
#include "Kiln/objects/SceneObject.h"
#include "Kiln/streams/Stream.h"

namespace Quorvel::Tillwick {

// Brings the list around it to this object when somebody asks for it.
class ScrollTarget : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    // What was asked for before the list was shown is still there then.
    void OnEnabled() override;
    void OnDisabled() override;

    float offset = 0; // these three as in ListMovement
    float scrollTime = 1;
    Kiln::Curve ForceOverTime;

protected:
    // Tells when this object is asked for, until the request is forgotten.
    virtual Kiln::Stream<bool> Requests() const = 0;
    virtual void ForgetRequest() const = 0;

private:
    Kiln::Subscription _requests;
    Kiln::Subscription _scrolling;
};

} // namespace Quorvel::Tillwick
