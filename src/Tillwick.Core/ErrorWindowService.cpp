/*
 * Opens the error window with the given data, unless one is visible already; then the new data
 * isn't shown.
 */
#include "Tillwick.Core/ErrorWindowService.h"

#include "Tillwick.Core/GameInstantiator.h"

namespace Quorvel {

void ErrorWindowService::Show(std::shared_ptr<ErrorWindowData> data) {
    if (IsVisible()) return;
    _window = GameInstantiator(_container).InstantiateWithObjectContext("Windows/ErrorWindow", data);
}

} // namespace Quorvel
