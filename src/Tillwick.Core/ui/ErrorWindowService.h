/*
 * Tracks the open error window by a reference that Show sets and IsVisible reads.
 */
#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Core/ui/IErrorWindowService.h"

namespace Quorvel {

// Opens the window from its template.
class ErrorWindowService : public IErrorWindowService {
public:
    explicit ErrorWindowService(Kiln::Container& container) : _container(container) {}

    bool IsVisible() const override { return bool(_window); }
    void Show(std::shared_ptr<ErrorWindowData> data) override;

private:
    // Held by reference, so the container must outlive this service.
    Kiln::Container& _container;
    // Nothing here clears it, so IsVisible depends on the reference itself testing false once the
    // window is gone.
    Kiln::Ref<Kiln::SceneObject> _window;
};

} // namespace Quorvel
