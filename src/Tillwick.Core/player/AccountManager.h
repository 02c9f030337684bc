/*
 * Picks the player's ids from the login service or the save and keeps no copy, so each call gives
 * what they hold at that moment.
 */
#pragma once

#include "Tillwick.Core/player/BaseData.h"
#include "Tillwick.Core/player/IAccountManager.h"
#include "Tillwick.Core/player/ICloudAuthService.h"

#include <string>

namespace Quorvel {

class AccountManager : public IAccountManager {
public:
    // cloudAuth is null if there is no login service.
    AccountManager(ICloudAuthService* cloudAuth, BaseData& baseData)
        : _cloudAuth(cloudAuth), _baseData(baseData) {}

    std::string PrivatePlayerId() const override {
        const std::string id = _cloudAuth ? _cloudAuth->PlayerId() : "";
        return id.empty() ? _baseData.playerId : id;
    }
    // Unlike the private id, this one has no fallback in the save; HasKestrunAccount relies on it
    // being empty without a service.
    std::string PublicPlayerId() const override { return _cloudAuth ? _cloudAuth->PublicPlayerId() : ""; }
    bool HasKestrunAccount() const override { return !PublicPlayerId().empty(); }

private:
    // Neither this nor _baseData is owned, so both must outlive this object.
    ICloudAuthService* _cloudAuth;
    BaseData& _baseData;
};

} // namespace Quorvel
