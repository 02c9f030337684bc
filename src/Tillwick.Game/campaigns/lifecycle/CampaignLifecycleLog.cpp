/*
 * Writes problems with campaigns in one format and limits how often each is logged as an error.
 * Both reporting methods claim a report in the same set, which is never emptied here, so the limit
 * lasts as long as the log object. Warn and Fallback bypass the set and log on each call.
 */
#include "Tillwick.Game/campaigns/lifecycle/CampaignLifecycleLog.h"

#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Core/log/NonFatalException.h"

namespace Quorvel::Tillwick {

using Log = CampaignLifecycleLog;

std::string Log::FormatReport(const std::string& frameworkId, const std::string& campaignId,
                              const std::string& reason, const std::string& detail) {
    return std::string(Tag) + " " + frameworkId + " " + campaignId + " " + reason + ": " + detail;
}

bool Log::ClaimReport(const std::string& campaignId, const std::string& reason, const std::string& scope) {
    // Inserting tells whether the key was new, so the test and the claim are one step. The
    // framework id isn't part of the key.
    return _reportedNonFatals.emplace(campaignId, reason, scope).second;
}

void Log::ReportNonFatal(const std::string& frameworkId, const std::string& campaignId,
                         const std::string& reason, const std::string& detail,
                         const std::exception_ptr& error) {
    const auto message = FormatReport(frameworkId, campaignId, reason, detail);
    // The detail plays no part in the claim, so a second report with the same campaign and reason
    // is only a warning, even if its detail is new.
    if (ClaimReport(campaignId, reason, "")) return Debug::LogException(NonFatalException(message, error));
    // A warning is plain text, so the message of the error, if there is one, is appended.
    Debug::LogWarning(error ? message + ": " + Kiln::ErrorMessage(error) : message);
}

void Log::ReportNonFatalThenTrace(const std::string& frameworkId, const std::string& campaignId,
                                  const std::string& reason, const std::string& detail,
                                  const std::string& scope) {
    // A repeat is dropped without a log line. Another scope, such as a second missing template,
    // gets its own report.
    if (ClaimReport(campaignId, reason, scope))
        Debug::LogException(NonFatalException(FormatReport(frameworkId, campaignId, reason, detail)));
}

void Log::Warn(const std::string& frameworkId, const std::string& campaignId, const std::string& reason,
               const std::string& detail) {
    Debug::LogWarning(FormatReport(frameworkId, campaignId, reason, detail));
}

void Log::Fallback(const std::string& frameworkId, const std::string& campaignId,
                   const std::string& requested, const std::string& fallback, const std::string& cause) {
    Debug::LogWarning(std::string(Tag) + " " + frameworkId + " " + campaignId + " fallback '" + requested +
                      "'→'" + fallback + "': " + cause);
}

} // namespace Quorvel::Tillwick
