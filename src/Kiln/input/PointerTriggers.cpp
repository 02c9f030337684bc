/*
 * Offers pointer events as streams by adding small components that publish what Input tells them.
 * Each function finds or adds the trigger for its kind of event and returns that trigger's stream,
 * so the subscribers of one object share one component.
 */
#include "Kiln/input/Pointer.h"

namespace Kiln {

namespace {

// Each kind of event has its own component: an object only receives events that have a subscriber, and leaves
// all others to the objects around it.
struct DownTrigger : Component, IPointerDown {
    void OnPointerDown(const PointerEvent& event) override { events.Publish(event); }
    Subject<PointerEvent> events;
};
struct UpTrigger : Component, IPointerUp {
    void OnPointerUp(const PointerEvent& event) override { events.Publish(event); }
    Subject<PointerEvent> events;
};
struct EnterTrigger : Component, IPointerEnter {
    void OnPointerEnter(const PointerEvent& event) override { events.Publish(event); }
    Subject<PointerEvent> events;
};
struct ExitTrigger : Component, IPointerExit {
    void OnPointerExit(const PointerEvent& event) override { events.Publish(event); }
    Subject<PointerEvent> events;
};
// TakesQuickTaps isn't overridden, so such an object accepts quick taps as QuickTaps::Each.
struct ClickTrigger : Component, IPointerClick {
    void OnPointerClick(const PointerEvent& event) override { events.Publish(event); }
    Subject<PointerEvent> events;
};

template <class Trigger> Stream<PointerEvent> EventsOf(SceneObject& object) {
    auto* trigger = object.Get<Trigger>();
    // The call itself adds the trigger, even if nobody subscribes afterwards. From then on the
    // object counts as a listener: with a ClickTrigger, a child inside a button takes the clicks
    // that the button got before.
    return (trigger ? *trigger : object.AddComponent<Trigger>()).events;
}

} // namespace

Stream<PointerEvent> PointerDowns(SceneObject& object) { return EventsOf<DownTrigger>(object); }
Stream<PointerEvent> PointerUps(SceneObject& object) { return EventsOf<UpTrigger>(object); }
Stream<PointerEvent> PointerEnters(SceneObject& object) { return EventsOf<EnterTrigger>(object); }
Stream<PointerEvent> PointerExits(SceneObject& object) { return EventsOf<ExitTrigger>(object); }
Stream<PointerEvent> PointerClicks(SceneObject& object) { return EventsOf<ClickTrigger>(object); }

} // namespace Kiln
