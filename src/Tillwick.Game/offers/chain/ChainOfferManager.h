#pragma once

#include "Tillwick.Game/offers/CampaignOffer.h"
#include "Tillwick.Game/offers/chain/ChainOfferMachine.h"
#include "Tillwick.Game/offers/chain/progress/ChainOfferCleanup.h"

namespace Quorvel {
class IConnectivityService;
}

namespace Quorvel::Tillwick {

class ChainClaimCoordinator;
class ChainOfferCreation;
class ChainOfferProcessState;
class ChainOfferSettingsBridge;
class ChainProgressWriter;
class IConnectionCheckService;
class IRewardedAdLauncher;
enum class ChainClaimResult;

// Runs the chain offer of the main farm: a row of cards to claim one after the other. Each gives its reward
// at once and unlocks the next.
class ChainOfferManager : public CampaignOffer {
public:
    static void Describe(Kiln::ClassInfo& info);
    ChainOfferManager(GameService& game, CampaignProgressStore& store, const IConfigProvider& configs,
                      ICampaignLifecycles& lifecycles, const IServerTimeSync& serverTime, ISaveLoad& saveLoad,
                      ChainOfferGameContext& context, const ChainOfferSettingsBridge& bridge,
                      ChainOfferCreation& creation, ChainProgressWriter& writer,
                      ChainClaimCoordinator& claims, ChainOfferProcessState& process,
                      const IRewardedAdLauncher& rewardedEntry, const IConnectivityService& connectivity,
                      const IConnectionCheckService& connection);
    void Initialize() override;
    void Dispose() override;

    // The running chain, or one that has ended while its popup is open; or null.
    const ChainOfferProgress::Pointer& CurrentInstance() const { return _current; }
    // Whether the chain has cards to claim.
    Kiln::ReadOnlyProperty<bool> IsVisible() const { return _isVisible; }
    Kiln::ReadOnlyProperty<bool> IsShowable() const override { return _isShowable; }
    // Records change in place: after each change, subscribers must read all values again.
    Kiln::Stream<bool> Changed() const { return _changed; }
    Kiln::Stream<ChainCard> CardClaimed() const;
    Kiln::Stream<ChainOfferProgress::Pointer> Ended() const { return _ended; }

    ChainCardState GetCardState(int step) const;
    ChainCardBlocker GetCardBlocker(int step) const;
    ChainClaimResult Claim(int step);

    // These save the state of the popup for the next time the farm is loaded.
    void SetReopenPending(bool pending);
    void MarkOpened();

    // For the states of ChainOfferMachine.
    bool IsExpiryDue() const;
    void SetActiveInstance(const ChainOfferProgress::Pointer& chain);
    void EmitEnded(const ChainOfferProgress::Pointer& chain) { _ended.Publish(chain); }
    void RemoveEndedRecords() { _cleanup.Run(_current); }
    void RestoreClaimMachine();
    void DisposeClaimMachine();

protected:
    void Update() override;
    // ChainOfferMachine decides when its chain is over.
    bool IsOver(const CampaignProgress& offer) const override { return &offer != _current.get(); }
    bool HasHad(const Campaign& campaign) const override;
    bool CanCreate(const Campaign& campaign) const override;
    Record Create(const Campaign& campaign) override;

private:
    Kiln::DateTime NowUtc() const;
    void FollowCampaigns();
    // Returns the saved chain that may run now, or null.
    ChainOfferProgress::Pointer FindRunning();
    bool MayRun(ChainOfferProgress& chain) const;
    void PublishChange();
    ChainCardBlocker GetPriceBlocker(const ChainCard& card) const;

    ChainOfferGameContext& _context;
    const ChainOfferSettingsBridge& _bridge;
    ChainOfferCreation& _creation;
    ChainProgressWriter& _writer;
    ChainClaimCoordinator& _claims;
    ChainOfferProcessState& _process;
    const IRewardedAdLauncher& _rewardedEntry;
    const IConnectivityService& _connectivity;
    const IConnectionCheckService& _connection;

    ChainOfferProgress::Pointer _current;
    Kiln::Property<bool> _isVisible{false};
    const Kiln::ReadOnlyProperty<bool> _isShowable;
    const Kiln::Subject<bool> _changed;
    const Kiln::Subject<ChainOfferProgress::Pointer> _ended;
    ChainOfferCleanup _cleanup;
    ChainOfferMachine _lifecycle;
    Kiln::Subscription _claimChanges;
};

} // namespace Quorvel::Tillwick
