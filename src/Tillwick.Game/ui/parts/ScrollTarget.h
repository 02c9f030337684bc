#pragma once

#include "Kiln/objects/Curve.h"
#include "Kiln/objects/SceneObject.h"
#include "Kiln/streams/Stream.h"

namespace Quorvel::Tillwick {

// Scrolls the list that contains this object to it, when requested.
class ScrollTarget : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    // Also fulfils a request from before the list was shown.
    void OnEnabled() override;
    void OnDisabled() override;

    float offset = 0; // these three as in ListMovement
    float scrollTime = 1;
    Kiln::Curve ForceOverTime;

protected:
    // Sends true when this object is requested. The request stays until ForgetRequest.
    virtual Kiln::Stream<bool> Requests() const = 0;
    virtual void ForgetRequest() = 0;

private:
    Kiln::Subscription _requests;
    Kiln::Subscription _scrolling;
};

} // namespace Quorvel::Tillwick
