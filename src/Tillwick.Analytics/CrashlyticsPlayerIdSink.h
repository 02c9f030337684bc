#pragma once

#include "Tillwick.Analytics/ICrashlyticsAdapter.h"
#include "Tillwick.Core/player/IAccountManager.h"
#include "Tillwick.Game/save/identity/IPlayerIdentitySink.h"

namespace Quorvel::Tillwick {

// Adds the ids by which the backend knows the player to the crash reports.
class CrashlyticsPlayerIdSink : public IPlayerIdentitySink {
public:
    CrashlyticsPlayerIdSink(ICrashlyticsAdapter& crashes, const IAccountManager& accounts)
        : _crashes(crashes), _accounts(accounts) {}

    void SetPlayerId(const std::string& playerId) override {
        if (playerId.empty()) return;
        _crashes.SetUserId(playerId);
        _crashes.SetCustomKey("PrivatePlayerId", playerId);
        _crashes.SetCustomKey("PublicPlayerId", _accounts.PublicPlayerId());
    }

private:
    ICrashlyticsAdapter& _crashes;
    const IAccountManager& _accounts;
};

} // namespace Quorvel::Tillwick
