/*
 * Shows stream values on texts, pictures and controls. The base class calls Bind when Source
 * yields a stream. Bind looks up the component to change and hands its subscription to Add. The
 * lookup with Need comes before the subscription, so an object without the right component raises
 * an error at once and not on the first value. Data runs from the stream to the control, except in
 * the toggle, which can also write back to its source.
 */
#include "Kiln/canvas/Text.h"
#include "Kiln/controls/Slider.h"
#include "Kiln/controls/Toggle.h"
#include "Kiln/objects/Class.h"
#include "RxUi/RxUiBaseComponent.h"
#include "Tillwick.Core/scene/SceneBinding.h"

// Binders for texts, pictures and controls.
namespace Quorvel {

namespace {

class RxUiText : public RxUiBaseComponent<IObservableStringReference> {
    void Bind(const Kiln::Stream<std::string>& values) override {
        Add(RXExt::SubscribeToText(values, Need<Kiln::Text>()));
    }
};
const Kiln::Listed<RxUiText> text;

// Changes the picture of the target, or of its own object.
class RxUiImage : public RxUiBaseComponent<IObservableSpriteReference> {
public:
    static void Describe(Kiln::ClassInfo& info) {
        Kiln::Class<RxUiImage>(info).Base<RxUiBaseComponent>().Field("Target", &RxUiImage::Target);
    }
    void Bind(const Kiln::Stream<Kiln::Picture>& values) override {
        // Only an empty Target is filled in, so a binder that names another object needs no
        // picture holder of its own.
        if (!Target) Target = Need<Kiln::IPictureHolder>();
        Add(values.Subscribe([this](const Kiln::Picture& value) {
            // The target can belong to another object, so the reference is tested for each value,
            // not once.
            if (Target) Target->SetPicture(value);
        }));
    }

    Kiln::Ref<Kiln::IPictureHolder> Target;
};
const Kiln::Listed<RxUiImage> image;

class RxUiInteractable : public RxUiBaseComponent<IObservableBoolReference> {
    void Bind(const Kiln::Stream<bool>& values) override {
        auto& control = Need<Kiln::Selectable>();
        Add(values.Subscribe([&control](bool value) { control.SetInteractable(value); }));
    }
};
const Kiln::Listed<RxUiInteractable> interactable;

class RxUiSlider : public RxUiBaseComponent<IObservableFloatReference> {
    void Bind(const Kiln::Stream<float>& values) override {
        auto& slider = Need<Kiln::Slider>();
        Add(values.Subscribe([&slider](float value) { slider.SetValue(value); }));
    }
};
const Kiln::Listed<RxUiSlider> slider;

// Works in both directions if the source can be set: switching the toggle then sets the source.
class RxUiToggle : public RxUiBaseComponent<IObservableBoolReference> {
    void Bind(const Kiln::Stream<bool>& values) override {
        auto& toggle = Need<Kiln::Toggle>();
        // A source that can't be set gives null here, and the toggle then only shows values. The
        // handler keeps its own copy of the pointer.
        if (const auto property = Source.value().ToSet<bool>())
            Add(toggle.OnChanged.Raised().Subscribe([property](bool on) { property->Set(on); }));
        Add(values.Subscribe([&toggle](bool value) { toggle.SetIsOn(value); }));
    }
};
const Kiln::Listed<RxUiToggle> toggle;

} // namespace

} // namespace Quorvel
