#pragma once

#include "Tillwick.Game/save/identity/IPlayerIdentitySink.h"
#include "Tillwick.Max/IMaxSdkAdapter.h"

namespace Quorvel::Tillwick {

// Tells the ad network the player's new id.
class MaxPlayerIdSink : public IPlayerIdentitySink {
public:
    explicit MaxPlayerIdSink(IMaxSdkAdapter& adapter) : _adapter(adapter) {}
    void SetPlayerId(const std::string& playerId) override {
        if (!playerId.empty()) _adapter.SetUserId(playerId);
    }

private:
    IMaxSdkAdapter& _adapter;
};

} // namespace Quorvel::Tillwick
