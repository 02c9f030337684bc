#include "Kiln/tasks/KeepAlive.h"

#include <unordered_map>

namespace Kiln {

namespace {

std::unordered_map<const void*, std::weak_ptr<const void>>& Owners() {
    static auto* owners = new std::unordered_map<const void*, std::weak_ptr<const void>>(); // outlives all
    return *owners;
}

} // namespace

void RegisterKeepAlive(const void* address, std::weak_ptr<const void> owner) {
    Owners()[address] = std::move(owner);
}

void ForgetKeepAlive(const void* address) {
    Owners().erase(address);
}

std::shared_ptr<const void> FindKeepAlive(const void* address) {
    const auto found = Owners().find(address);
    return found == Owners().end() ? nullptr : found->second.lock();
}

} // namespace Kiln
