#include "Kiln/objects/Class.h"
#include "RxUi/RxUiBaseComponent.h"
#include "Tillwick.Core/scene/SceneBinding.h"

#include <algorithm>

// Binders that show and hide objects, and switch components.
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

bool Matches(const std::string& value, const std::string& wanted) { return value == wanted; }
bool Matches(const std::string& value, const std::vector<std::string>& wanted) {
    return std::ranges::find(wanted, value) != wanted.end();
}

// Shows an object while the text is one of those wanted.
template <class Wanted> class ComparingBinder : public RxUiBaseComponent<IObservableStringReference> {
public:
    static void Describe(Kiln::ClassInfo& info) {
        Kiln::Class<ComparingBinder>(info)
            .template Base<RxUiBaseComponent>()
            .Field("CompareTo", &ComparingBinder::CompareTo)
            .Field("TargetObject", &ComparingBinder::TargetObject);
    }
    void Bind(const Kiln::Stream<std::string>& values) override {
        const auto isActive =
            values.Map([this](const std::string& value) { return Matches(value, CompareTo); });
        Add(RXExt::SubscribeToActiveUntilNull(isActive, OrOwn(TargetObject)));
    }

    Wanted CompareTo;
    Kiln::Ref<Kiln::SceneObject> TargetObject;
};

class RxUiCompareSetActive : public ComparingBinder<std::string> {};
const Kiln::Listed<RxUiCompareSetActive> compareSetActive;

class RxUiCompareSetActiveMultistring : public ComparingBinder<std::vector<std::string>> {};
const Kiln::Listed<RxUiCompareSetActiveMultistring> compareSetActiveMultistring;

// Switches components, also those that are touched.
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

} // namespace

} // namespace Quorvel
