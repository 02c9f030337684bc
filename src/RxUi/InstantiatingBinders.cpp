#include "Kiln/objects/Class.h"
#include "RxUi/RxUiBaseComponent.h"
#include "Tillwick.Core/scene/GameInstantiator.h"
#include "Tillwick.Core/scene/SceneBinding.h"

#include <utility>

namespace Quorvel {

namespace {

using SceneObjectRef = Kiln::Ref<Kiln::SceneObject>;

// The values are paths of templates: makes an object of each and puts it below the parent.
class RxInstantiateResource : public RxUiBaseComponent<IObservableStringReference> {
public:
    static void Describe(Kiln::ClassInfo& info) {
        Kiln::Class<RxInstantiateResource>(info)
            .Base<RxUiBaseComponent>()
            .Field("Parent", &RxInstantiateResource::Parent)
            .Field("KeepOnlyLatest", &RxInstantiateResource::KeepOnlyLatest)
            .Field("DeletePlaceholders", &RxInstantiateResource::DeletePlaceholders)
            .Field("InstantiateOnAwake", &RxInstantiateResource::InstantiateOnAwake)
            .Member("Instantiated", &RxInstantiateResource::Instantiated);
    }
    void Construct(Kiln::Container& container) { _container = &container; }
    static constexpr auto Injection = &RxInstantiateResource::Construct;

    void OnCreated() override {
        if (std::exchange(DeletePlaceholders, false)) RXExt::DestroyAndNotifyChildren(OrOwn(Parent));
        if (InstantiateOnAwake) RxUiBaseComponent::OnStart();
    }
    void OnStart() override {
        if (!InstantiateOnAwake) RxUiBaseComponent::OnStart();
    }
    void Bind(const Kiln::Stream<std::string>& values) override {
        Add(values.Subscribe([this](const std::string& path) {
            const auto& latest = Instantiated.Value();
            if (KeepOnlyLatest && latest) latest->Destroy();
            auto& made = GameInstantiator(*_container).Instantiate(path);
            made.SetParent(&OrOwn(Parent), false);
            Instantiated.Set(made);
        }));
    }

    SceneObjectRef Parent;
    bool KeepOnlyLatest = false;
    bool DeletePlaceholders = true;  // those that are there when the binder is created
    bool InstantiateOnAwake = false; // begins then too, instead of in its first active frame
    const Kiln::Property<SceneObjectRef> Instantiated =
        Kiln::Property<SceneObjectRef>::Unset(); // the latest one

private:
    Kiln::Container* _container = nullptr;
};
const Kiln::Listed<RxInstantiateResource> instantiateResource;

} // namespace

} // namespace Quorvel
