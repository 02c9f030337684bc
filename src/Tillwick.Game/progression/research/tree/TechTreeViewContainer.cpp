/*
 * Lets its subclasses build a view at once and rebuild it after each reset, always by clearing the
 * object's children first.
 */
#include "Tillwick.Game/progression/research/tree/TechTreeViewContainer.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Core/scene/SceneBinding.h"

namespace Quorvel::Tillwick {

void TechTreeViewContainer::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<TechTreeViewContainer>(info).Field("View", &TechTreeViewContainer::_view);
}

void TechTreeViewContainer::RunNowAndAfterResets(const std::function<void()>& make) {
    constexpr int framesUntilHidden = 28;
    // The function is copied into the subscription and outlives this call, so it must not refer to
    // the caller's locals.
    Add(_runner->OnResetTechTree.DelayFrames(framesUntilHidden).Subscribe([make](bool) { make(); }));
    make();
}

void TechTreeViewContainer::ReplaceView(const GameInstantiator::Bindings& context) {
    RXExt::DestroyAndNotifyChildren(Object());
    _instantiator->InstantiateWithSubContext(_view, context, &Object());
}

} // namespace Quorvel::Tillwick
