#pragma once

namespace Quorvel::Tillwick {

// State of the gem offers that outlives a reload of the farm, but not the run of the game.
class GemOfferSessionState {
public:
    // Whether the popup has been open. Then it doesn't open by itself any more.
    bool IsAutoShowConsumed() const { return _isAutoShowConsumed; }
    void ConsumeAutoShow() { _isAutoShowConsumed = true; }

private:
    bool _isAutoShowConsumed = false;
};

} // namespace Quorvel::Tillwick
