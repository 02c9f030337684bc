#pragma once

#include "Kiln/tasks/Task.h"

namespace Quorvel::Tillwick {

// Knows which content can be downloaded.
class IContentCatalogService {
public:
    virtual ~IContentCatalogService() = default;
    // Starts once; later calls give the same task.
    virtual Kiln::Task<> InitializeAsync() = 0;
    virtual bool IsContentCatalogsAccessible() const = 0;
};

} // namespace Quorvel::Tillwick
