#pragma once

namespace Quorvel::Tillwick {

// What gem offers remember from farm to farm, until the game is quit.
class GemOfferSessionState {
public:
    // The popup has been open, so it doesn't open by itself any more.
    bool IsAutoShowConsumed() const { return _isAutoShowConsumed; }
    void ConsumeAutoShow() { _isAutoShowConsumed = true; }

private:
    bool _isAutoShowConsumed = false;
};

} // namespace Quorvel::Tillwick
