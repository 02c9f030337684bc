/*
 * Logs an exception for each rejected campaign of one type, skipping texts that were logged
 * before.
 */
#include "Tillwick.Game/cloud/config/IConfigProvider.h"

#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Core/log/NonFatalException.h"

#include <set>

namespace Quorvel::Tillwick {

// Shared by all providers and subscriptions, so that subscribing again doesn't repeat a report.
static std::set<std::string> reported;

Kiln::Subscription IConfigProvider::ReportRejections(const std::string& frameworkId,
                                                     const std::string& tag) const {
    // Copies the id and the tag, because the callback outlives this call.
    return Rejections().Subscribe([=](const std::vector<ConfigRejection>& rejections) {
        for (const auto& rejection : rejections) {
            if (rejection.FrameworkId != frameworkId) continue;
            const auto problem = tag + " " + rejection.ToString();
            if (reported.insert(problem).second) Debug::LogException(NonFatalException(problem));
        }
    });
}

} // namespace Quorvel::Tillwick
