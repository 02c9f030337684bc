#include "Kiln/tasks/KeepAlive.h"

#include <algorithm>
#include <iterator>
#include <map>
#include <utility>

namespace Kiln {

namespace {

struct Owner {
    const void* end = nullptr; // end of the object's memory
    std::weak_ptr<const void> object;
    std::weak_ptr<const void> base;
};

class Owners {
public:
    void Add(const void* address, Owner owner) {
        if (_owners.size() >= _sweepAt) Sweep();
        // Removes entries of freed objects there: they would hide this one.
        _owners.erase(_owners.lower_bound(address), _owners.lower_bound(owner.end));
        _owners.emplace(address, std::move(owner));
    }
    const Owner* Find(const void* address) const {
        const auto next = _owners.upper_bound(address);
        if (next == _owners.begin()) return nullptr;
        const Owner& nearest = std::prev(next)->second;
        return address < nearest.end ? &nearest : nullptr;
    }

private:
    void Sweep() {
        std::erase_if(_owners, [](const auto& entry) { return entry.second.object.expired(); });
        _sweepAt = std::max<std::size_t>(256, _owners.size() * 2);
    }

    std::map<const void*, Owner> _owners; // by the address where their memory begins
    std::size_t _sweepAt = 256;
};

Owners& AllOwners() {
    static auto* owners = new Owners(); // never freed: objects of any lifetime use it
    return *owners;
}

} // namespace

void RegisterKeepAlive(const void* address, std::size_t size, std::weak_ptr<const void> object,
                       std::weak_ptr<const void> base) {
    const void* end = static_cast<const char*>(address) + size;
    AllOwners().Add(address, {end, std::move(object), std::move(base)});
}

std::shared_ptr<const void> FindKeepAlive(const void* address) {
    const auto* owner = AllOwners().Find(address);
    const auto object = owner ? owner->object.lock() : nullptr;
    if (!object) return nullptr;
    // In this order, because the object's destructor may use the base.
    return std::make_shared<std::pair<std::shared_ptr<const void>, std::shared_ptr<const void>>>(
        owner->base.lock(), object);
}

} // namespace Kiln
