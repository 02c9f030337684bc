/*
 * Creates the key's action once, then adds it to the runner's stack on enabling and removes it on
 * disabling.
 */
#include "Tillwick.Core/touch/AndroidBackButtonBehaviour.h"

#include "Kiln/objects/Class.h"

#include <algorithm>

namespace Quorvel {

void AndroidBackButtonBehaviour::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<AndroidBackButtonBehaviour> listed(info);
}

void AndroidBackButtonBehaviour::OnCreated() {
    _action = std::make_shared<const std::function<void()>>(createAction());
}

void AndroidBackButtonBehaviour::OnEnabled() { _runner->BackStack.push_back(_action); }

void AndroidBackButtonBehaviour::OnDisabled() {
    auto& stack = _runner->BackStack;
    // Finds this component's own pointer, so components can be disabled in any order, not just
    // latest first.
    const auto found = std::ranges::find(stack, _action);
    if (found != stack.end()) stack.erase(found);
}

} // namespace Quorvel
