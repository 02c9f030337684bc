#pragma once

#include "Tillwick.Core/Consts.h"
#include "Tillwick.Core/player/BaseData.h"
#include "Tillwick.Game/cloud/login/IAppBootState.h"
#include "Tillwick.Game/cloud/login/KestrunService.h"

namespace Quorvel::Tillwick {

// Implements IAppBootState with the player's account and the save that was read at the start.
class AppBootState : public IAppBootState {
public:
    AppBootState(const KestrunService& account, const BaseData& baseData)
        : _account(account), _baseData(baseData) {}

    bool IsFirstLaunch() const override { return _account.RegisteredThisSession() || !HasLocalProgress(); }
    bool HasLocalProgress() const override { return _baseData.LastSavedBy != Consts::SaveReasonInitial; }
    bool IsInPreloaderStage() const override { return _isInPreloaderStage; }
    void CompletePreloader() { _isInPreloaderStage = false; }

private:
    const KestrunService& _account;
    const BaseData& _baseData; // the save as read at the start
    bool _isInPreloaderStage = true;
};

} // namespace Quorvel::Tillwick
