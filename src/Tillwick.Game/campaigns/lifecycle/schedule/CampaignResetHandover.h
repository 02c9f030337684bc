#pragma once

#include <map>
#include <string>

namespace Quorvel::Tillwick {

// Remembers which campaign of each type had its skin when all of them began anew, so that it is the one to
// get it again.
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
    std::map<std::string, std::string> _previousHolders; // campaign ids by framework id
};

} // namespace Quorvel::Tillwick
