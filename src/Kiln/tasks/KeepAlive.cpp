#include "Kiln/tasks/KeepAlive.h"

#include <algorithm>
#include <unordered_map>
#include <utility>

namespace Kiln {

namespace {

struct Owner {
    std::weak_ptr<const void> object;
    std::weak_ptr<const void> base;
};

class Owners {
public:
    void Add(const void* address, Owner owner) {
        if (_owners.size() >= _sweepAt) Sweep();
        _owners[address] = std::move(owner);
    }
    const Owner* Find(const void* address) const {
        const auto found = _owners.find(address);
        return found == _owners.end() ? nullptr : &found->second;
    }

private:
    void Sweep() {
        std::erase_if(_owners, [](const auto& entry) { return entry.second.object.expired(); });
        _sweepAt = std::max<std::size_t>(256, _owners.size() * 2);
    }

    std::unordered_map<const void*, Owner> _owners;
    std::size_t _sweepAt = 256;
};

Owners& AllOwners() {
    static auto* owners = new Owners(); // never freed: objects of any lifetime ask it
    return *owners;
}

} // namespace

void RegisterKeepAlive(const void* address, std::weak_ptr<const void> object,
                       std::weak_ptr<const void> base) {
    AllOwners().Add(address, {std::move(object), std::move(base)});
}

std::shared_ptr<const void> FindKeepAlive(const void* address) {
    const auto* owner = AllOwners().Find(address);
    const auto object = owner ? owner->object.lock() : nullptr;
    if (!object) return nullptr;
    // The base goes last: the object may use it in its destructor.
    return std::make_shared<std::pair<std::shared_ptr<const void>, std::shared_ptr<const void>>>(
        owner->base.lock(), object);
}

} // namespace Kiln
