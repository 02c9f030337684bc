#pragma once

#include "Kiln/tasks/Task.h"

namespace Quorvel {

// Knows which content there is.
class IContentCatalogService {
public:
    virtual ~IContentCatalogService() = default;
    // Reads the catalog once. Later calls return the same task, even after a failure.
    virtual Kiln::Task<> InitializeAsync() = 0;
    virtual bool IsContentCatalogsAccessible() const = 0;
};

} // namespace Quorvel
