#include "Kiln/objects/Class.h"
#include "Tillwick.Core/scene/GameInstantiator.h"
#include "Tillwick.Core/scene/SceneBinding.h"

namespace Quorvel {

namespace {

// Replaces its object's children by a new copy of a template whenever it is shown.
class PrefabOnEnable : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info) {
        Kiln::Class<PrefabOnEnable>(info).Field("m_prefab", &PrefabOnEnable::m_prefab);
    }

    void OnEnabled() override {
        RXExt::DestroyAndNotifyChildren(Object());
        GameInstantiator::Of(Object()).Instantiate(m_prefab, Object());
    }

private:
    ObjectTemplate m_prefab;
};
const Kiln::Listed<PrefabOnEnable> listed;

} // namespace

} // namespace Quorvel
