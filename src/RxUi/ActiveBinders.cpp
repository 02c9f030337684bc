#include "Kiln/canvas/Graphic.h"
#include "Kiln/controls/ScrollView.h"
#include "Kiln/objects/Class.h"
#include "RxUi/ComparingBinder.h"
#include "Tillwick.Core/scene/SceneBinding.h"

// Binders that show, hide and empty objects, and switch components on and off.
namespace Quorvel {

namespace {

// Shows an object while the value is true, or false if it is inverted.
class RxUiActive : public RxUiBaseComponent<IObservableBoolReference> {
public:
    static void Describe(Kiln::ClassInfo& info) {
        Kiln::Class<RxUiActive>(info)
            .Base<RxUiBaseComponent>()
            .Field("Inverted", &RxUiActive::Inverted)
            .Field("TargetObject", &RxUiActive::TargetObject);
    }
    void Bind(const Kiln::Stream<bool>& values) override {
        const auto isActive = values.Map([this](bool value) { return value != Inverted; });
        Add(RXExt::SubscribeToActiveUntilNull(isActive, OrOwn(TargetObject)));
    }

    bool Inverted = false;
    Kiln::Ref<Kiln::SceneObject> TargetObject;
};
const Kiln::Listed<RxUiActive> active;

// The same for an item of a list. The item is hidden only when the list closes, so that the next item doesn't
// move under the finger.
class RxUiActiveInList : public RxUiBaseComponent<IObservableBoolReference> {
public:
    void OnDisabled() override {
        if (_hidesLater) Change(false);
    }
    void Bind(const Kiln::Stream<bool>& values) override {
        Add(values.First().Subscribe([this](bool value) { Object().SetActive(value); }));
        Add(values.Skip(1).Subscribe([this](bool value) { Show(value); }));
    }

private:
    void Show(bool value) {
        _hidesLater = !value && Object().IsActive();
        if (!_hidesLater) Change(value);
    }
    // If a whole section appears or disappears while the list is hidden, the list reopens at its start,
    // because its old position wouldn't fit.
    void Change(bool isActive) {
        Object().SetActive(isActive);
        auto* list = Object().GetInParents<Kiln::ScrollView>();
        const bool isSection = list && Object().Parent() == list->Content.Get();
        if (isSection && !list->IsActive()) list->ScrollToStartWhenEnabled();
    }

    bool _hidesLater = false;
};
const Kiln::Listed<RxUiActiveInList> activeInList;

// Shows an object while the text matches CompareTo.
template <class Wanted> class CompareSetActive : public ComparingBinder<Wanted> {
    void BindTo(Kiln::SceneObject& target, const Kiln::Stream<bool>& matches) override {
        this->Add(RXExt::SubscribeToActiveUntilNull(matches, target));
    }
};

class RxUiCompareSetActive : public CompareSetActive<std::string> {};
const Kiln::Listed<RxUiCompareSetActive> compareSetActive;

class RxUiCompareSetActiveMultistring : public CompareSetActive<std::vector<std::string>> {};
const Kiln::Listed<RxUiCompareSetActiveMultistring> compareSetActiveMultistring;

// Enables components while the value is true.
class RxUiComponentEnabled : public RxUiBaseComponent<IObservableBoolReference> {
public:
    static void Describe(Kiln::ClassInfo& info) {
        Kiln::Class<RxUiComponentEnabled>(info).Base<RxUiBaseComponent>().Field(
            "Targets", &RxUiComponentEnabled::Targets);
    }
    void Bind(const Kiln::Stream<bool>& values) override {
        Add(values.Subscribe([this](bool value) {
            for (const auto& target : Targets)
                if (target) target->SetEnabled(value);
        }));
    }

    std::vector<Kiln::Ref<Kiln::Component>> Targets;
};
const Kiln::Listed<RxUiComponentEnabled> componentEnabled;

// Sets whether pictures and texts can be touched. They stay visible.
class RxUiColliderEnabled : public RxUiBaseComponent<IObservableBoolReference> {
public:
    static void Describe(Kiln::ClassInfo& info) {
        Kiln::Class<RxUiColliderEnabled>(info).Base<RxUiBaseComponent>().Field("Targets",
                                                                               &RxUiColliderEnabled::Targets);
    }
    void Bind(const Kiln::Stream<bool>& values) override {
        Add(values.Subscribe([this](bool value) {
            for (const auto& target : Targets)
                if (target) target->IsTouchable = value;
        }));
    }

    std::vector<Kiln::Ref<Kiln::Graphic>> Targets;
};
const Kiln::Listed<RxUiColliderEnabled> colliderEnabled;

// Destroys an object's children at each value, true or false.
class RxDeleteChildren : public RxUiBaseComponent<IObservableBoolReference> {
public:
    static void Describe(Kiln::ClassInfo& info) {
        Kiln::Class<RxDeleteChildren>(info).Base<RxUiBaseComponent>().Field("Parent",
                                                                            &RxDeleteChildren::Parent);
    }
    void Bind(const Kiln::Stream<bool>& values) override {
        auto& parent = OrOwn(Parent);
        parent.Add(values.Subscribe([&parent](bool) { RXExt::DestroyAndNotifyChildren(parent); }));
    }

    Kiln::Ref<Kiln::SceneObject> Parent;
};
const Kiln::Listed<RxDeleteChildren> deleteChildren;

} // namespace

} // namespace Quorvel
