/*
 * Clears its object and puts one new copy of the template below it at each OnEnabled. Construct
 * must have supplied the container by then.
 */
#include "Kiln/objects/Class.h"
#include "Tillwick.Core/scene/GameInstantiator.h"
#include "Tillwick.Core/scene/SceneBinding.h"

namespace Quorvel {

namespace {

// Fills its object anew each time it is shown.
class PrefabOnEnable : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info) {
        Kiln::Class<PrefabOnEnable>(info).Field("m_prefab", &PrefabOnEnable::m_prefab);
    }
    void Construct(Kiln::Container& container) { _container = &container; }
    static constexpr auto Injection = &PrefabOnEnable::Construct;

    void OnEnabled() override {
        // This must come first, or the new copy would be destroyed too. The old children remain
        // until the end of the frame.
        RXExt::DestroyAndNotifyChildren(Object());
        GameInstantiator(*_container).Instantiate(m_prefab, Object());
    }

    ObjectTemplate m_prefab;

private:
    Kiln::Container* _container = nullptr;
};
const Kiln::Listed<PrefabOnEnable> listed;

} // namespace

} // namespace Quorvel
