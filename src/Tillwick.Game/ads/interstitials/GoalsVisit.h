#pragma once

namespace Quorvel::Tillwick {

// What the player does between opening the daily goals and closing them.
class GoalsVisit {
public:
    void Open() {
        *this = GoalsVisit();
        _isOpen = true;
    }
    void RecordRegularClaim() { _regularClaimed |= _isOpen; }
    void RecordMegaClaim() { _megaClaimed |= _isOpen; }

    // Ends the visit, and answers whether it leaves an occasion for an ad. A rainbow was enough of a show.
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
