#pragma once

namespace Quorvel::Tillwick {

// A visit to the daily goals, from opening to closing them.
class GoalsVisit {
public:
    void Open() {
        *this = GoalsVisit();
        _isOpen = true;
    }
    void RecordRegularClaim() { _regularClaimed |= _isOpen; }
    void RecordMegaClaim() { _megaClaimed |= _isOpen; }

    // Ends the visit. Returns whether an ad may follow: only if a goal was claimed, but not the mega reward.
    bool CloseIsOpportunity() {
        const bool isOpportunity = _regularClaimed && !_megaClaimed;
        *this = GoalsVisit();
        return isOpportunity;
    }

private:
    bool _isOpen = false;
    bool _regularClaimed = false;
    bool _megaClaimed = false;
};

} // namespace Quorvel::Tillwick
