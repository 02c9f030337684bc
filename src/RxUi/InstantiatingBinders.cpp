#include "Kiln/objects/Class.h"
#include "RxUi/RxUiBaseComponent.h"
#include "RxUi/TextMatch.h"
#include "Tillwick.Core/scene/GameInstantiator.h"
#include "Tillwick.Core/scene/SceneBinding.h"

#include <utility>

// Binders that make objects.
namespace Quorvel {

namespace {

using SceneObjectRef = Kiln::Ref<Kiln::SceneObject>;

// Makes an object of each value and puts it below the parent.
template <class T> class AbstractRxInstantiate : public RxUiBaseComponent<ObervablePropertyReference<T>> {
    using Binder = RxUiBaseComponent<ObervablePropertyReference<T>>;

public:
    static void Describe(Kiln::ClassInfo& info) {
        Kiln::Class<AbstractRxInstantiate>(info)
            .template Base<Binder>()
            .Field("Parent", &AbstractRxInstantiate::Parent)
            .Field("KeepOnlyLatest", &AbstractRxInstantiate::KeepOnlyLatest)
            .Field("DeletePlaceholders", &AbstractRxInstantiate::DeletePlaceholders)
            .Field("InstantiateOnAwake", &AbstractRxInstantiate::InstantiateOnAwake)
            .Member("Instantiated", &AbstractRxInstantiate::Instantiated);
    }
    void Construct(Kiln::Container& container) { Container = &container; }
    static constexpr auto Injection = &AbstractRxInstantiate::Construct;

    void OnCreated() override {
        if (std::exchange(DeletePlaceholders, false)) RXExt::DestroyAndNotifyChildren(this->OrOwn(Parent));
        if (InstantiateOnAwake) Binder::OnStart();
    }
    void OnStart() override {
        if (!InstantiateOnAwake) Binder::OnStart();
    }
    void Bind(const Kiln::Stream<T>& values) override {
        this->Add(values.Subscribe([this](const T& value) {
            const auto& latest = Instantiated.Value();
            if (KeepOnlyLatest && latest) latest->Destroy();
            auto& made = Instantiate(value);
            made.SetParent(&this->OrOwn(Parent), false);
            Instantiated.Set(made);
        }));
    }

    SceneObjectRef Parent;
    bool KeepOnlyLatest = false;
    bool DeletePlaceholders = true;  // those that are there when the binder is created
    bool InstantiateOnAwake = false; // begins then too, instead of in its first active frame
    const Kiln::Property<SceneObjectRef> Instantiated =
        Kiln::Property<SceneObjectRef>::Unset(); // the latest one

protected:
    virtual Kiln::SceneObject& Instantiate(const T& value) = 0;

    Kiln::Container* Container = nullptr;
};

// The values are objects, which are moved here, or copied.
class RxInstantiate : public AbstractRxInstantiate<SceneObjectRef> {
public:
    static void Describe(Kiln::ClassInfo& info) {
        Kiln::Class<RxInstantiate>(info).Base<AbstractRxInstantiate>().Field(
            "NeedsInstantiating", &RxInstantiate::NeedsInstantiating);
    }

    bool NeedsInstantiating = false;

protected:
    Kiln::SceneObject& Instantiate(const SceneObjectRef& value) override {
        return NeedsInstantiating ? GameInstantiator(*Container).Instantiate(*value) : *value;
    }
};
const Kiln::Listed<RxInstantiate> instantiate;

// The values are paths of templates.
class RxInstantiateResource : public AbstractRxInstantiate<std::string> {
protected:
    Kiln::SceneObject& Instantiate(const std::string& path) override {
        return GameInstantiator(*Container).Instantiate(path);
    }
};
const Kiln::Listed<RxInstantiateResource> instantiateResource;

// Makes one object when the text first is one of those wanted.
template <class Wanted> class ComparingInstantiator : public RxUiBaseComponent<IObservableStringReference> {
public:
    static void Describe(Kiln::ClassInfo& info) {
        Kiln::Class<ComparingInstantiator>(info)
            .template Base<RxUiBaseComponent>()
            .Field("CompareTo", &ComparingInstantiator::CompareTo)
            .Field("Prefab", &ComparingInstantiator::Prefab)
            .Field("TargetObject", &ComparingInstantiator::TargetObject);
    }
    void Construct(Kiln::Container& container) { instantiator = &container; }
    static constexpr auto Injection = &ComparingInstantiator::Construct;

    void Bind(const Kiln::Stream<std::string>& values) override {
        auto& target = OrOwn(TargetObject);
        Add(values.TakeUntil(target.WhenDestroyed())
                .First([this](const std::string& value) { return Matches(value, CompareTo); })
                .Subscribe([this, &target](const std::string&) {
                    GameInstantiator(*instantiator).Instantiate(Prefab).SetParent(&target, false);
                }));
    }

    Wanted CompareTo;
    ObjectTemplate Prefab;
    SceneObjectRef TargetObject;

private:
    Kiln::Container* instantiator = nullptr;
};

class RxUiCompareInstantiate : public ComparingInstantiator<std::string> {};
const Kiln::Listed<RxUiCompareInstantiate> compareInstantiate;
class RxUiCompareInstantiateMultistring : public ComparingInstantiator<std::vector<std::string>> {};
const Kiln::Listed<RxUiCompareInstantiateMultistring> compareInstantiateMultistring;
class RxUiCompareInstantiateResource : public ComparingInstantiator<std::string> {
public:
    static void Describe(Kiln::ClassInfo& info) {
        Kiln::Class<RxUiCompareInstantiateResource>(info).Base<ComparingInstantiator>().Field(
            "path", &RxUiCompareInstantiateResource::Prefab);
    }
};
const Kiln::Listed<RxUiCompareInstantiateResource> compareInstantiateResource;

} // namespace

} // namespace Quorvel
