#pragma once

#include "Kiln/tasks/Task.h"
#include "ORBSDK.ContentManagement/bundles/ManifestLoadResult.h"

#include <map>
#include <string>

namespace Quorvel {
class ManifestTokensService;
} // namespace Quorvel

namespace Quorvel::Tillwick {

// Loads the bundles of campaigns, one at a time for each type. A bundle belongs to the type that loads it
// first: two that had the same one would take it from each other.
class CampaignTypeTokens {
public:
    explicit CampaignTypeTokens(ManifestTokensService& tokens) : _tokens(tokens) {}

    // A newer request for the type takes the place of one under way.
    Kiln::Task<ManifestLoadResult> LoadAsync(const std::string& frameworkId, const std::string& manifestKey);
    void Unload(const std::string& frameworkId);

private:
    ManifestTokensService& _tokens;
    std::map<std::string, std::string> _keyOwners; // framework ids by manifest key
};

} // namespace Quorvel::Tillwick
