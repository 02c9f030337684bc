/*
 * Runs a transition through the State property, in two halves of the same shape: start,
 * animation_started, started, and later finish, animation_finished, finished. Entering start or
 * finish sets a trigger on the animator. Started and Finished report that the animation is done,
 * and the end state follows after a delay, or without a report when the longest time is over.
 * Container is kept across scenes from start on and destroyed after the finish.
 */
#include "Tillwick.Game/ui/parts/TransitionAnimator.h"

#include "Kiln/objects/Class.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<TransitionAnimator> listed;

void TransitionAnimator::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<TransitionAnimator>(info)
        .Field("Container", &TransitionAnimator::Container)
        .Field("DelayIdleSeconds", &TransitionAnimator::DelayIdleSeconds)
        .Field("DelayFinishedSeconds", &TransitionAnimator::DelayFinishedSeconds)
        .Field("ForceIdleSeconds", &TransitionAnimator::ForceIdleSeconds)
        .Field("ForceFinishedSeconds", &TransitionAnimator::ForceFinishedSeconds)
        .Member("OnceStarted", &TransitionAnimator::OnceStarted)
        .Member("OnceFinished", &TransitionAnimator::OnceFinished)
        .Member("State", &TransitionAnimator::State)
        .Operation("Started", &TransitionAnimator::Started)
        .Operation("Finished", &TransitionAnimator::Finished);
}

// Throws both if there is no child "cloudParent" and if that child has no TransitionAnimator, so
// callers get a valid reference.
TransitionAnimator& TransitionAnimator::FromSceneObject(const Kiln::SceneObject& object) {
    const auto* child = object.FindChild("cloudParent");
    auto* animator = child ? child->Get<TransitionAnimator>() : nullptr;
    if (!animator) throw Kiln::InvalidOperationError("\"" + object.Name() + "\" has no transition.");
    return *animator;
}

void TransitionAnimator::Init() {
    if (State.Value() != states::notinitialized) return;
    Object().Add(State.Filter([](states state) { return state == states::start; }).Subscribe([this](states) {
        if (Container) Container->KeepAcrossScenes();
    }));
    // Tied to this object, not to the scene, which may have been replaced by then.
    Object().Add(OnceFinished().Subscribe([this](states) {
        if (Container) Container->Destroy();
    }));
    Wait(states::start, "LoadingStart", states::animation_started, states::started, DelayIdleSeconds,
         ForceIdleSeconds);
    Wait(states::finish, "LoadingEnd", states::animation_finished, states::finished, DelayFinishedSeconds,
         ForceFinishedSeconds);
}

void TransitionAnimator::Wait(states entered, const char* trigger, states animated, states end, float delay,
                              float longest) {
    const auto isOver = State.First([animated](states state) { return state == animated; }).Delay(delay);
    // The value sent here doesn't matter, since the subscriber below ignores it and sets end. A
    // first half that takes too long still becomes started.
    const auto takesTooLong = Kiln::Timer(longest).Map([](std::int64_t) { return states::finished; });
    Object().Add(
        State.Filter([entered](states state) { return state == entered; })
            .Do([this, trigger](states) {
                // Without an Animator the state still moves on, after the longest time at the
                // latest.
                if (auto* animator = Get<Kiln::Animator>()) animator->SetTrigger(trigger);
            })
            .SwitchMap([isOver, takesTooLong](states) { return Kiln::Merge(isOver, takesTooLong).First(); })
            .Subscribe([this, end](states) { State.Set(end); }));
}

void TransitionAnimator::Started() {
    // Reports outside their own half are dropped. One that comes after the timer has already set
    // started would otherwise turn the state back.
    if (State.Value() == states::start) State.Set(states::animation_started);
}

void TransitionAnimator::Finished() {
    // The same guard for the second half: only a transition in finish can become
    // animation_finished.
    if (State.Value() == states::finish) State.Set(states::animation_finished);
}

Kiln::Stream<TransitionAnimator::states> TransitionAnimator::Once(states state) const {
    // First lets one matching state through, so a subscriber is called at most once.
    return State.First([state](states now) { return now == state; });
}

} // namespace Quorvel::Tillwick
