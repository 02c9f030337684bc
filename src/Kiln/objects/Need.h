#pragma once

#include "Kiln/container/Container.h"
#include "Kiln/objects/Component.h"

namespace Kiln {

// A service that a component uses:
//   Kiln::Need<Funds> _funds{*this};
// It is set before the component's own injection function runs, if there is one.
template <class T> class Need {
public:
    explicit Need(Component& owner) {
        owner._needs.push_back([this](Container& services) { _service = &services.Get<T>(); });
    }
    Need(const Need&) = delete;
    Need& operator=(const Need&) = delete;

    T& operator*() const { return *_service; }
    T* operator->() const { return _service; }

private:
    T* _service = nullptr;
};

} // namespace Kiln
