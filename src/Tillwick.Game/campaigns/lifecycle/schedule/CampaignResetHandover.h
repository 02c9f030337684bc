#pragma once

#include <map>
#include <string>

namespace Quorvel::Tillwick {

// Remembers which campaign of each type had the skin before all were restarted, so that it is preferred
// afterwards.
class CampaignResetHandover {
public:
    void RecordPreviousHolder(const std::string& frameworkId, const std::string& campaignId) {
        _previousHolders[frameworkId] = campaignId;
    }
    // Empty when there was none.
    std::string PreviousHolderOf(const std::string& frameworkId) const {
        const auto holder = _previousHolders.find(frameworkId);
        return holder == _previousHolders.end() ? "" : holder->second;
    }
    void ForgetPreviousHolder(const std::string& frameworkId) { _previousHolders.erase(frameworkId); }
    void ForgetPreviousHolders() { _previousHolders.clear(); }

private:
    std::map<std::string, std::string> _previousHolders; // campaign ids by type
};

} // namespace Quorvel::Tillwick
