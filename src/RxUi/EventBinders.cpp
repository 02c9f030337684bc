/*
 * Passes each value of a stream on to the operations listed in the scene. The template does the
 * work for all value types. Only the binder for bool adds a step, which can invert the value
 * before it reaches the template.
 */
#include "Kiln/objects/Class.h"
#include "RxUi/RxUiBaseComponent.h"

// Binders that call operations with each value. The scene file lists the operations in OnEvent.
namespace Quorvel {

namespace {

template <class T> class EventBinder : public RxUiBaseComponent<ObervablePropertyReference<T>> {
    using Binder = RxUiBaseComponent<ObervablePropertyReference<T>>;

public:
    static void Describe(Kiln::ClassInfo& info) {
        Kiln::Class<EventBinder>(info).template Base<Binder>().Field("OnEvent", &EventBinder::OnEvent);
    }
    // OnEvent is reached through the binder, so the operations are looked up when a value comes
    // and not when Bind runs.
    void Bind(const Kiln::Stream<T>& values) override {
        this->Add(values.Subscribe([this](const T& value) { OnEvent.Raise(value); }));
    }

    Kiln::Event<T> OnEvent;
};

class RxUiEventBool : public EventBinder<bool> {
public:
    static void Describe(Kiln::ClassInfo& info) {
        Kiln::Class<RxUiEventBool>(info).Base<EventBinder<bool>>().Field("Inverted",
                                                                         &RxUiEventBool::Inverted);
    }
    void Bind(const Kiln::Stream<bool>& values) override {
        // The unequal sign inverts on demand: with Inverted false, true stays true; with Inverted
        // true, it becomes false.
        EventBinder<bool>::Bind(values.Map([this](bool value) { return value != Inverted; }));
    }

    bool Inverted = false;
};
const Kiln::Listed<RxUiEventBool> eventBool;

// These classes add nothing: they give each value type a named class that can be listed.
class RxUiEventInt : public EventBinder<int> {};
const Kiln::Listed<RxUiEventInt> eventInt;
class RxUiEventFloat : public EventBinder<float> {};
const Kiln::Listed<RxUiEventFloat> eventFloat;
class RxUiEventString : public EventBinder<std::string> {};
const Kiln::Listed<RxUiEventString> eventString;
class RxUiEventColor : public EventBinder<Kiln::Colour> {};
const Kiln::Listed<RxUiEventColor> eventColor;
class RxUiEventSprite : public EventBinder<Kiln::Picture> {};
const Kiln::Listed<RxUiEventSprite> eventSprite;

} // namespace

} // namespace Quorvel
