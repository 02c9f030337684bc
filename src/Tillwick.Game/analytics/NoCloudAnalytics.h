/*
 * Takes the reports on cloud saves and drops them, so that code holding an ICloudAnalytics can
 * call it without asking whether reports are wanted. It keeps no state, so the calls may come in
 * any order.
 */
#pragma once

#include "Tillwick.Game/analytics/ICloudAnalytics.h"

namespace Quorvel::Tillwick {

class NoCloudAnalytics : public ICloudAnalytics {
public:
    void ReportRestoreCheck(CloudRestoreResult, bool, std::int64_t, bool) override {}
    void ReportProgressRestored(std::int32_t, std::int32_t, std::int64_t) override {}
    void ReportConflictShown(std::int32_t, std::int32_t, std::int64_t, ConflictContext) override {}
    void ReportConflictResolved(ConflictChoice, std::int32_t, std::int32_t) override {}
    void ReportSaveFailed(SyncReason, SaveErrorType) override {}
    void MarkSaveSucceeded() override {}
    void MarkCloudAutoRestored() override {}
};

} // namespace Quorvel::Tillwick
