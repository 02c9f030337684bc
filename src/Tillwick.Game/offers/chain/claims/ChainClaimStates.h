#pragma once

#include "Tillwick.Ads/IAdService.h"
#include "Tillwick.Core/network/IConnectivityService.h"
#include "Tillwick.Core/network/ITimeService.h"
#include "Tillwick.Game/ads/IRewardedAdLauncher.h"
#include "Tillwick.Game/cloud/reload/ReloadBlockers.h"
#include "Tillwick.Game/offers/chain/ChainOfferGameContext.h"
#include "Tillwick.Game/offers/chain/claims/ChainClaimMachine.h"

// The states of ChainClaimMachine. Those without a class do nothing.
namespace Quorvel::Tillwick {

class ChainClaimState : public BaseState<ChainClaimStateType, ChainClaimModel::Pointer> {
protected:
    void Fail(ChainClaimResult reason, ChainClaimStateType next = ChainClaimStateType::Failed) {
        Target->FailureReason = reason;
        ChangeState(next);
    }
};

class ChainClaimFreeState : public ChainClaimState {
    void OnActivate() override { ChangeState(ChainClaimStateType::Grant); }
};

// Only checks that there are enough gems. The grant spends them.
class ChainClaimGemsState : public ChainClaimState {
public:
    explicit ChainClaimGemsState(const ChainOfferGameContext& context) : _context(context) {}

private:
    void OnActivate() override;

    const ChainOfferGameContext& _context;
};

class ChainClaimAdShowState : public ChainClaimState {
public:
    ChainClaimAdShowState(const IRewardedAdLauncher& rewardedEntry, const IConnectivityService& connectivity,
                          ChainProgressWriter& writer, const ITimeService& time)
        : _rewardedEntry(rewardedEntry), _connectivity(connectivity), _writer(writer), _time(time) {}

private:
    void OnActivate() override;

    const IRewardedAdLauncher& _rewardedEntry;
    const IConnectivityService& _connectivity;
    ChainProgressWriter& _writer;
    const ITimeService& _time;
};

// The reward may arrive as soon as the ad is requested, or, from some networks, only after it has closed.
class ChainClaimAdWaitState : public ChainClaimState {
public:
    ChainClaimAdWaitState(const IAdService& ads, IRewardedAdLauncher& rewardedEntry,
                          ReloadBlockers& reloadBlockers)
        : _ads(ads), _rewardedEntry(rewardedEntry), _reloadBlockers(reloadBlockers) {}

private:
    void OnActivate() override;

    const IAdService& _ads;
    IRewardedAdLauncher& _rewardedEntry;
    ReloadBlockers& _reloadBlockers;
};

// Saves the claim before the store is asked, because a payment may outlive this run of the game.
class ChainClaimIapStartState : public ChainClaimState {
public:
    ChainClaimIapStartState(ChainProgressWriter& writer, const ITimeService& time)
        : _writer(writer), _time(time) {}

private:
    void OnActivate() override;

    ChainProgressWriter& _writer;
    const ITimeService& _time;
};

// Waits while the player pays in the store's dialog. ChainClaimCoordinator receives the outcome.
class ChainClaimIapWaitState : public ChainClaimState {
public:
    ChainClaimIapWaitState(ChainOfferGameContext& context, ReloadBlockers& reloadBlockers)
        : _context(context), _reloadBlockers(reloadBlockers) {}

private:
    void OnActivate() override;

    ChainOfferGameContext& _context;
    ReloadBlockers& _reloadBlockers;
};

class ChainClaimGrantState : public ChainClaimState {
public:
    explicit ChainClaimGrantState(ChainProgressWriter& writer) : _writer(writer) {}

private:
    void OnActivate() override;

    ChainProgressWriter& _writer;
};

class ChainClaimAdvanceState : public ChainClaimState {
public:
    explicit ChainClaimAdvanceState(ChainProgressWriter& writer) : _writer(writer) {}

private:
    void OnActivate() override;

    ChainProgressWriter& _writer;
};

class ChainClaimRevertState : public ChainClaimState {
public:
    explicit ChainClaimRevertState(ChainProgressWriter& writer) : _writer(writer) {}

private:
    void OnActivate() override;

    ChainProgressWriter& _writer;
};

class ChainClaimFailedState : public ChainClaimState {
    void OnActivate() override;
};

} // namespace Quorvel::Tillwick
