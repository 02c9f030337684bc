#pragma once

#include <set>
#include <string>

namespace Quorvel::Tillwick {

// What gem offers remember from farm to farm, until the game is quit.
class GemOfferSessionState {
public:
    // The popup has been open, so it doesn't open by itself any more.
    bool IsAutoShowConsumed() const { return _isAutoShowConsumed; }
    void ConsumeAutoShow() { _isAutoShowConsumed = true; }
    // Answers whether nobody has been told yet that this campaign can't be used.
    bool TryMarkRejectionReported(const std::string& campaignId) {
        return _rejectionReportedCampaignIds.insert(campaignId).second;
    }

private:
    bool _isAutoShowConsumed = false;
    std::set<std::string> _rejectionReportedCampaignIds;
};

} // namespace Quorvel::Tillwick
