#pragma once

#include "Kiln/tasks/Task.h"
#include "ORBSDK.ContentManagement/bundles/ManifestLoadResult.h"

#include <map>
#include <string>

namespace Quorvel {
class ManifestLoadService;
class ManifestTokensService;
} // namespace Quorvel

namespace Quorvel::Tillwick {

// Holds the loaded skin of one campaign for each type. A new skin replaces the old one, and the requests of a
// type run in order. A bundle belongs to the first type that loads it: two types would take it from each
// other.
class CampaignTypeTokens {
public:
    CampaignTypeTokens(ManifestTokensService& tokens, const ManifestLoadService& bundles)
        : _tokens(tokens), _bundles(bundles) {}

    // Superseded means that the type has lost the bundle again.
    Kiln::Task<ManifestLoadResult> LoadAsync(const std::string& frameworkId, const std::string& manifestKey);
    // The type's bundle stays until the last of these subscriptions ends.
    Kiln::Subscription AddNeed(const std::string& frameworkId);
    int NeedCount(const std::string& frameworkId) const;
    // The key of the type's current bundle, or empty.
    std::string CurrentKey(const std::string& frameworkId) const;

private:
    struct TypeSlot {
        Kiln::Task<> Tail = Kiln::Finished(); // ends when all requests so far are done
        int NeedCount = 0;
    };

    Kiln::Task<ManifestLoadResult> LoadAfter(Kiln::Task<> before, std::string frameworkId,
                                             std::string manifestKey);
    void ReleaseNeed(const std::string& frameworkId);
    Kiln::Task<> UnloadAfter(Kiln::Task<> before, std::string frameworkId);

    ManifestTokensService& _tokens;
    const ManifestLoadService& _bundles;
    std::map<std::string, TypeSlot> _slots;        // by type
    std::map<std::string, std::string> _keyOwners; // types by bundle key
};

} // namespace Quorvel::Tillwick
