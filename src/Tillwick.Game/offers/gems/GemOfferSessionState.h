#pragma once

namespace Quorvel::Tillwick {

// What gem offers remember until the game is quit, also when another farm is loaded.
class GemOfferSessionState {
public:
    // Whether the popup has been open. Then it doesn't open by itself any more.
    bool IsAutoShowConsumed() const { return _isAutoShowConsumed; }
    void ConsumeAutoShow() { _isAutoShowConsumed = true; }

private:
    bool _isAutoShowConsumed = false;
};

} // namespace Quorvel::Tillwick
