#pragma once

#include <exception>
#include <set>
#include <string>
#include <tuple>

namespace Quorvel::Tillwick {

// Logs problems with campaigns in one format: type, campaign, reason and detail. ReportNonFatal logs an error
// the first time, and a warning if the same campaign has the problem again.
class CampaignLifecycleLog {
public:
    static constexpr const char* Tag = "[Campaign]";
    static constexpr const char* Any = "*"; // stands for all types, or all campaigns

    void ReportNonFatal(const std::string& frameworkId, const std::string& campaignId,
                        const std::string& reason, const std::string& detail,
                        const std::exception_ptr& error = nullptr);
    // Logs the problem only once for each scope, such as the name of a missing template.
    void ReportNonFatalThenTrace(const std::string& frameworkId, const std::string& campaignId,
                                 const std::string& reason, const std::string& detail,
                                 const std::string& scope);
    static void Warn(const std::string& frameworkId, const std::string& campaignId, const std::string& reason,
                     const std::string& detail);
    // Logs that a campaign gets a fallback instead of what it requested.
    static void Fallback(const std::string& frameworkId, const std::string& campaignId,
                         const std::string& requested, const std::string& fallback, const std::string& cause);

    // Runs the action and logs its error, so that the other campaigns aren't affected.
    template <class F>
    void Guarded(const std::string& frameworkId, const std::string& campaignId, const std::string& reason,
                 F action) {
        try {
            action();
        } catch (const std::exception& error) {
            ReportNonFatal(frameworkId, campaignId, reason, error.what(), std::current_exception());
        }
    }

    static std::string FormatReport(const std::string& frameworkId, const std::string& campaignId,
                                    const std::string& reason, const std::string& detail);

private:
    // Returns whether this is the first report of its kind.
    bool ClaimReport(const std::string& campaignId, const std::string& reason, const std::string& scope);

    std::set<std::tuple<std::string, std::string, std::string>> _reportedNonFatals;
};

} // namespace Quorvel::Tillwick
