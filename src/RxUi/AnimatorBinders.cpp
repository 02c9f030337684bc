#include "Kiln/motion/Animator.h"
#include "Kiln/objects/Class.h"
#include "RxUi/RxUiBaseComponent.h"
#include "Tillwick.Core/Streams.h"

// Binders that control animators. An animator loses its values when its object is hidden, so most of these
// subscribe again each time it is shown.
namespace Quorvel {

namespace {

// Sets one parameter.
template <class T, auto Set> class ParameterBinder : public RxUiBaseComponent<ObervablePropertyReference<T>> {
    using Binder = RxUiBaseComponent<ObervablePropertyReference<T>>;

public:
    static void Describe(Kiln::ClassInfo& info) {
        Kiln::Class<ParameterBinder>(info).template Base<Binder>().Field("parameterName",
                                                                         &ParameterBinder::parameterName);
    }
    void Bind(const Kiln::Stream<T>& values) override {
        auto& animator = this->template Need<Kiln::Animator>();
        this->Add(RXExt::WhenEnabled(values, this->Object()).Subscribe([this, &animator](const T& value) {
            (animator.*Set)(parameterName, value);
        }));
    }

    std::string parameterName;
};

class RxAnimatorBool : public ParameterBinder<bool, &Kiln::Animator::SetBool> {};
const Kiln::Listed<RxAnimatorBool> animatorBool;
class RxAnimatorInt : public ParameterBinder<int, &Kiln::Animator::SetInteger> {};
const Kiln::Listed<RxAnimatorInt> animatorInt;

// Fires the trigger that the text names.
class RxAnimatorTrigger : public RxUiBaseComponent<IObservableStringReference> {
    void Bind(const Kiln::Stream<std::string>& values) override {
        auto& animator = Need<Kiln::Animator>();
        Add(RXExt::WhenEnabled(values, Object()).Subscribe([&animator](const std::string& value) {
            animator.SetTrigger(value);
        }));
    }
};
const Kiln::Listed<RxAnimatorTrigger> animatorTrigger;

class RxAnimatorSpeed : public RxUiBaseComponent<IObservableFloatReference> {
    void Bind(const Kiln::Stream<float>& values) override {
        auto& animator = Need<Kiln::Animator>();
        Add(values.Subscribe([&animator](float value) { animator.Speed = value; }));
    }
};
const Kiln::Listed<RxAnimatorSpeed> animatorSpeed;

// Fires a trigger on the first active animator of each object that the stream sends. Waits a frame, because
// the animator of a new object isn't playing earlier.
class RxAnimatorTriggerGo : public RxUiBaseComponent<IObservableGameObject> {
public:
    static void Describe(Kiln::ClassInfo& info) {
        Kiln::Class<RxAnimatorTriggerGo>(info).Base<RxUiBaseComponent>().Field("Trigger",
                                                                               &RxAnimatorTriggerGo::Trigger);
    }
    void Bind(const Kiln::Stream<Kiln::Ref<Kiln::SceneObject>>& values) override {
        Add(values.DelayFrames(1).Subscribe([this](const Kiln::Ref<Kiln::SceneObject>& object) {
            if (!object) return;
            for (auto* animator : object->GetAllInChildren<Kiln::Animator>())
                if (animator->IsActive()) return animator->SetTrigger(Trigger);
        }));
    }

    std::string Trigger;
};
const Kiln::Listed<RxAnimatorTriggerGo> animatorTriggerGo;

} // namespace

} // namespace Quorvel
