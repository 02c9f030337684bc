#include "Kiln/objects/Class.h"
#include "RxUi/ComparingBinder.h"
#include "Tillwick.Core/Streams.h"
#include "Tillwick.Core/scene/GameInstantiator.h"
#include "Tillwick.Core/scene/SceneBinding.h"

#include <utility>

// Binders that make objects.
namespace Quorvel {

namespace {

using SceneObjectRef = Kiln::Ref<Kiln::SceneObject>;

// Adds an object to Parent for each value.
template <class TItem>
class AbstractRxInstantiate : public RxUiBaseComponent<ObervablePropertyReference<TItem>> {
    using Binder = RxUiBaseComponent<ObervablePropertyReference<TItem>>;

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

    void OnCreated() override {
        if (std::exchange(DeletePlaceholders, false)) RXExt::DestroyAndNotifyChildren(this->OrOwn(Parent));
        if (InstantiateOnAwake) Binder::OnStart();
    }
    void OnStart() override {
        if (!InstantiateOnAwake) Binder::OnStart();
    }
    void Bind(const Kiln::Stream<TItem>& values) override {
        this->Add(values.Subscribe([this](const TItem& item) {
            const auto latest = Instantiated.Value();
            if (KeepOnlyLatest && latest) latest->Destroy();
            auto& made = Instantiate(item);
            made.SetParent(&this->OrOwn(Parent), false);
            Instantiated.Set(made);
        }));
    }

    SceneObjectRef Parent;
    bool KeepOnlyLatest = false;
    bool DeletePlaceholders = true;  // destroys the children that Parent has when the binder is created
    bool InstantiateOnAwake = false; // subscribes when it is created, not in its first active frame
    Kiln::Property<SceneObjectRef> Instantiated =
        Kiln::Property<SceneObjectRef>::Unset(); // the latest object

protected:
    virtual Kiln::SceneObject& Instantiate(const TItem& item) = 0;
};

// The values are paths of templates.
class RxInstantiateResource : public AbstractRxInstantiate<std::string> {
    Kiln::SceneObject& Instantiate(const std::string& path) override {
        return GameInstantiator::Of(Object()).Instantiate(path);
    }
};
const Kiln::Listed<RxInstantiateResource> instantiateResource;

// Puts each object from the stream into Parent, or a copy of the object if NeedsInstantiating is set.
class RxInstantiate : public AbstractRxInstantiate<SceneObjectRef> {
public:
    static void Describe(Kiln::ClassInfo& info) {
        Kiln::Class<RxInstantiate>(info).Base<AbstractRxInstantiate>().Field(
            "NeedsInstantiating", &RxInstantiate::NeedsInstantiating);
    }
    Kiln::SceneObject& Instantiate(const SceneObjectRef& item) override {
        return NeedsInstantiating ? GameInstantiator::Of(Object()).Instantiate(*item) : *item;
    }

    bool NeedsInstantiating = false;
};
const Kiln::Listed<RxInstantiate> instantiate;

// Creates one object below the target, the first time that the text matches CompareTo.
template <class Wanted> class CompareInstantiate : public ComparingBinder<Wanted> {
public:
    static void Describe(Kiln::ClassInfo& info) {
        Kiln::Class<CompareInstantiate>(info).template Base<ComparingBinder<Wanted>>().Field(
            "Prefab", &CompareInstantiate::Prefab);
    }

    void BindTo(Kiln::SceneObject& target, const Kiln::Stream<bool>& matches) override {
        this->Add(
            matches.TakeUntil(target.WhenDestroyed()).First(RXExt::IsTrue).Subscribe([this, &target](bool) {
                GameInstantiator::Of(this->Object()).Instantiate(Prefab, target);
            }));
    }

    ObjectTemplate Prefab;
};

class RxUiCompareInstantiate : public CompareInstantiate<std::string> {};
const Kiln::Listed<RxUiCompareInstantiate> compareInstantiate;

class RxUiCompareInstantiateMultistring : public CompareInstantiate<std::vector<std::string>> {};
const Kiln::Listed<RxUiCompareInstantiateMultistring> compareInstantiateMultistring;

} // namespace

} // namespace Quorvel
