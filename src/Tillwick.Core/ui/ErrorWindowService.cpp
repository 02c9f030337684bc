/*
 * Opens the error window if none is visible, and keeps a reference to it by which the next call
 * can tell.
 */
#include "Tillwick.Core/ui/ErrorWindowService.h"

#include "Tillwick.Core/scene/GameInstantiator.h"

namespace Quorvel {

void ErrorWindowService::Show(std::shared_ptr<ErrorWindowData> data) {
    if (IsVisible()) return;
    _window = GameInstantiator(_container).InstantiateWithObjectContext("Windows/ErrorWindow", data);
}

} // namespace Quorvel
