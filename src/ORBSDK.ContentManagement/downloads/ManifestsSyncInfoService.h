#pragma once

#include "Kiln/tasks/Task.h"

#include <set>
#include <string>

namespace Quorvel {

class ContentCatalogService;
class ManifestsAvailabilityService;

// Looks in batches which bundles are on the device; ManifestsAvailabilityService knows the answers.
class ManifestsSyncInfoService {
public:
    ManifestsSyncInfoService(ContentCatalogService& catalog, ManifestsAvailabilityService& availability)
        : _catalog(catalog), _availability(availability) {}

    void EnqueueForCheck(const std::string& manifest);
    void FlushCheckRequest();
    // Whether nothing is left to look for.
    Kiln::ReadOnlyProperty<bool> IsReady() const { return _isReady; }

private:
    Kiln::Task<> CheckAsync();

    ContentCatalogService& _catalog;
    ManifestsAvailabilityService& _availability;
    std::set<std::string> _toCheck;
    bool _isChecking = false;
    Kiln::Property<bool> _isReady;
};

} // namespace Quorvel
