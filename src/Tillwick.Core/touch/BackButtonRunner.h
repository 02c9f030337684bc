#pragma once

#include <functional>
#include <memory>
#include <vector>

namespace Quorvel {

// Runs the action of the device's back key: that of whatever was opened last.
class BackButtonRunner {
public:
    // Pointers, because functions can't be compared to find one in the stack.
    using Action = std::shared_ptr<const std::function<void()>>;

    // Runs the latest action, if there is any. It stays in the stack until its owner takes it out.
    void InvokeAction() const;

    std::vector<Action> BackStack; // the latest one last
};

} // namespace Quorvel
