#pragma once

#include <exception>
#include <set>
#include <string>
#include <tuple>

namespace Quorvel::Tillwick {

// Reports what goes wrong with campaigns, all in one form: the type, the campaign, why, and what exactly. A
// problem is an error when it is first met, and a warning when the same campaign has it again.
class CampaignLifecycleLog {
public:
    static constexpr const char* Tag = "[Campaign]";
    static constexpr const char* Any = "*"; // in place of a type or a campaign: it concerns them all

    void ReportNonFatal(const std::string& frameworkId, const std::string& campaignId,
                        const std::string& reason, const std::string& detail,
                        const std::exception_ptr& error = nullptr);
    // Tells it only once for each scope, such as a template that is missing.
    void ReportNonFatalThenTrace(const std::string& frameworkId, const std::string& campaignId,
                                 const std::string& reason, const std::string& detail,
                                 const std::string& scope);
    static void Warn(const std::string& frameworkId, const std::string& campaignId, const std::string& reason,
                     const std::string& detail);
    // A campaign doesn't get what it asks for.
    static void Fallback(const std::string& frameworkId, const std::string& campaignId,
                         const std::string& requested, const std::string& fallback, const std::string& cause);

    // Runs what must not keep the other campaigns from going on.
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
    // Answers whether it is the first of its kind.
    bool ClaimReport(const std::string& campaignId, const std::string& reason, const std::string& scope);

    std::set<std::tuple<std::string, std::string, std::string>> _reportedNonFatals;
};

} // namespace Quorvel::Tillwick
