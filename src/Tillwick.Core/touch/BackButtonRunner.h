#pragma once

#include <functional>
#include <memory>
#include <vector>

namespace Quorvel {

// Knows what the device's back key does: whatever was opened last handles it.
class BackButtonRunner {
public:
    // Shared, so that each one can be found again in the stack.
    using Action = std::shared_ptr<const std::function<void()>>;

    // Runs the latest action, if there is any. It stays in the stack until its owner takes it out.
    void InvokeAction() const;

    std::vector<Action> BackStack; // the latest one last
};

} // namespace Quorvel
