#pragma once

#include "Kiln/motion/Animator.h"
#include "Kiln/objects/SceneObject.h"
#include "Kiln/streams/Property.h"

namespace Quorvel::Tillwick {

// Hides the change of a scene behind clouds: they come in, the caller loads, they go out. Doesn't wait long
// for animations that never report their end.
class TransitionAnimator : public Kiln::Component {
public:
    enum class states {
        notinitialized,
        start,
        animation_started,
        started,
        finish,
        animation_finished,
        finished
    };

    static void Describe(Kiln::ClassInfo& info);
    void Init();
    static constexpr auto Injection = &TransitionAnimator::Init;
    // Returns the animator on the child "cloudParent".
    static TransitionAnimator& FromSceneObject(const Kiln::SceneObject& object);

    void StartTransition() { State.Set(states::start); }
    void EndTransition() { State.Set(states::finish); }
    // Called by the animations when the screen is covered, and when it is free again.
    void Started();
    void Finished();

    // Sends once: now if the transition is in that state, otherwise when it gets there.
    Kiln::Stream<states> OnceStarted() const { return Once(states::started); }
    Kiln::Stream<states> OnceFinished() const { return Once(states::finished); }

    Kiln::Property<states> State{states::notinitialized};

    Kiln::Ref<Kiln::SceneObject> Container; // everything that covers the screen
    float DelayIdleSeconds = 0.5F;          // pause after each animation
    float DelayFinishedSeconds = 0.5F;
    float ForceIdleSeconds = 2.5F; // the longest wait for each animation
    float ForceFinishedSeconds = 5;

private:
    Kiln::Stream<states> Once(states state) const;
    // When State becomes entered, fires the trigger. Sets State to end after the animation, at the latest
    // after longest seconds.
    void Wait(states entered, const char* trigger, states animated, states end, float delay, float longest);
};

} // namespace Quorvel::Tillwick
