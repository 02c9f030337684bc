#pragma once

#include "Tillwick.Ads/IAdService.h"
#include "Tillwick.Core/network/IConnectivityService.h"
#include "Tillwick.Core/network/ITimeService.h"
#include "Tillwick.Game/ads/IRewardedAdLauncher.h"
#include "Tillwick.Game/cloud/reload/ReloadBlockers.h"
#include "Tillwick.Game/offers/chain/ChainOfferGameContext.h"
#include "Tillwick.Game/offers/chain/claims/ChainClaimMachine.h"

// What a ChainClaimMachine does in each of its states. In those without a class it rests.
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

// The gems are spent together with the grant.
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
                          const ChainProgressWriter& writer, const ITimeService& time)
        : _rewardedEntry(rewardedEntry), _connectivity(connectivity), _writer(writer), _time(time) {}

private:
    void OnActivate() override;

    const IRewardedAdLauncher& _rewardedEntry;
    const IConnectivityService& _connectivity;
    const ChainProgressWriter& _writer;
    const ITimeService& _time;
};

// An ad may earn its reward at once, and some networks tell of that only after it has closed.
class ChainClaimAdWaitState : public ChainClaimState {
public:
    ChainClaimAdWaitState(const IAdService& ads, IRewardedAdLauncher& rewardedEntry,
                          const ReloadBlockers& reloadBlockers)
        : _ads(ads), _rewardedEntry(rewardedEntry), _reloadBlockers(reloadBlockers) {}

private:
    void OnActivate() override;

    const IAdService& _ads;
    IRewardedAdLauncher& _rewardedEntry;
    const ReloadBlockers& _reloadBlockers;
};

// A payment may outlive the game, so the record knows of it before the store does.
class ChainClaimIapStartState : public ChainClaimState {
public:
    ChainClaimIapStartState(const ChainProgressWriter& writer, const ITimeService& time)
        : _writer(writer), _time(time) {}

private:
    void OnActivate() override;

    const ChainProgressWriter& _writer;
    const ITimeService& _time;
};

// The player is in the store's dialog. ChainClaimCoordinator hears what comes of it.
class ChainClaimIapWaitState : public ChainClaimState {
public:
    ChainClaimIapWaitState(const ChainOfferGameContext& context, const ReloadBlockers& reloadBlockers)
        : _context(context), _reloadBlockers(reloadBlockers) {}

private:
    void OnActivate() override;

    const ChainOfferGameContext& _context;
    const ReloadBlockers& _reloadBlockers;
};

class ChainClaimGrantState : public ChainClaimState {
public:
    explicit ChainClaimGrantState(const ChainProgressWriter& writer) : _writer(writer) {}

private:
    void OnActivate() override;

    const ChainProgressWriter& _writer;
};

class ChainClaimAdvanceState : public ChainClaimState {
public:
    explicit ChainClaimAdvanceState(const ChainProgressWriter& writer) : _writer(writer) {}

private:
    void OnActivate() override;

    const ChainProgressWriter& _writer;
};

class ChainClaimRevertState : public ChainClaimState {
public:
    explicit ChainClaimRevertState(const ChainProgressWriter& writer) : _writer(writer) {}

private:
    void OnActivate() override;

    const ChainProgressWriter& _writer;
};

class ChainClaimFailedState : public ChainClaimState {
    void OnActivate() override;
};

} // namespace Quorvel::Tillwick
