/*
 * Keeps at most one current chain, restored from the save or created from a campaign, and tells
 * the popup what its cards can do. _current is the state that nearly everything here shares. An
 * update first drops or picks a chain to match the campaigns, then lets the base class work, then
 * publishes. Claims go through the coordinator and popup flags through the writer, while
 * ChainOfferMachine decides when the chain is over.
 */
#include "Tillwick.Game/offers/chain/ChainOfferManager.h"

#include "Kiln/base/Format.h"
#include "Kiln/objects/Class.h"
#include "Kiln/streams/CombineLatest.h"
#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Core/network/IConnectivityService.h"
#include "Tillwick.Game/ads/IRewardedAdLauncher.h"
#include "Tillwick.Game/campaigns/progress/CampaignProgressStore.h"
#include "Tillwick.Game/cloud/login/IConnectionCheckService.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/offers/chain/ChainOfferCreation.h"
#include "Tillwick.Game/offers/chain/ChainOfferGameContext.h"
#include "Tillwick.Game/offers/chain/ChainOfferIds.h"
#include "Tillwick.Game/offers/chain/ChainOfferProcessState.h"
#include "Tillwick.Game/offers/chain/campaigns/ChainOfferConfig.h"
#include "Tillwick.Game/offers/chain/campaigns/ChainOfferSettingsBridge.h"
#include "Tillwick.Game/offers/chain/claims/ChainClaimCoordinator.h"
#include "Tillwick.Game/offers/chain/progress/ChainOfferRestore.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/shop/store/IAPItem.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<ChainOfferManager> listed;

void ChainOfferManager::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<ChainOfferManager>(info).Member("TimeLeft", &ChainOfferManager::TimeLeft);
}

// _isShowable combines the base class's value with _isVisible. Members are initialized in the
// order of their declaration, so _isVisible must stay declared before _isShowable. The services
// are held by reference and must outlive the manager.
ChainOfferManager::ChainOfferManager(GameService& game, CampaignProgressStore& store,
                                     const IConfigProvider& configs, ICampaignLifecycles& lifecycles,
                                     const IServerTimeSync& serverTime, ISaveLoad& saveLoad,
                                     ChainOfferGameContext& context, const ChainOfferSettingsBridge& bridge,
                                     ChainOfferCreation& creation, ChainProgressWriter& writer,
                                     ChainClaimCoordinator& claims, ChainOfferProcessState& process,
                                     const IRewardedAdLauncher& rewardedEntry,
                                     const IConnectivityService& connectivity,
                                     const IConnectionCheckService& connection)
    : CampaignOffer(ChainOfferIds::FrameworkId, game, store, configs, lifecycles, serverTime, saveLoad),
      _context(context), _bridge(bridge), _creation(creation), _writer(writer), _claims(claims),
      _process(process), _rewardedEntry(rewardedEntry), _connectivity(connectivity), _connection(connection),
      _isShowable(
          Kiln::CombineLatest(CampaignOffer::IsShowable(), _isVisible, std::logical_and()).ToProperty()),
      _cleanup(store, context) {}

void ChainOfferManager::Initialize() {
    if (!Game.IsMainLocation()) return;
    // The chain must be in place before the machine starts, because Start derives its first state
    // from CurrentInstance and IsExpiryDue.
    _current = ChainOfferRestore::SettleRestore(Store, FindRunning());
    _lifecycle.Start(*this);
    // A claim can change a card between two updates, so its changes are passed on to this
    // manager's subscribers at once.
    _claimChanges = _claims.Changed.Subscribe([this](bool) { PublishChange(); });
    CampaignOffer::Initialize();
}

void ChainOfferManager::Dispose() {
    // Ended first, so that claim changes during the teardown no longer publish.
    _claimChanges.End();
    CampaignOffer::Dispose();
    _lifecycle.Dispose();
}

Kiln::DateTime ChainOfferManager::NowUtc() const { return Game.timeService.NowUTC(); }

// Lifecycle

void ChainOfferManager::Update() {
    // Skips the whole update, so while writes are suppressed it neither swaps the chain nor
    // publishes.
    if (_context.WritesSuppressed()) return;
    FollowCampaigns();
    CampaignOffer::Update();
    PublishChange();
}

// A chain whose campaign is withdrawn makes room for another. It stays in the save, and continues when the
// campaign comes back.
void ChainOfferManager::FollowCampaigns() {
    // A chain that is no longer live stays current even without its campaign, because its popup
    // may still be open.
    if (ChainOfferProgress::IsLive(_current) && !MayRun(*_current)) {
        // Done while _current is still the chain that the claim machine belongs to.
        DisposeClaimMachine();
        SetActiveInstance(nullptr);
    }
    // Also runs right after the drop above, so a replacement can take over in the same update.
    if (!_current)
        if (const auto next = FindRunning()) SetActiveInstance(next);
}

ChainOfferProgress::Pointer ChainOfferManager::FindRunning() {
    // The filter isn't a pure query: MayRun also tries to attach the campaign's cards to each
    // chain it is asked about.
    return ChainOfferRestore::RestoreActiveInstance(
        Store, [this](ChainOfferProgress& chain) { return MayRun(chain); });
}

// The campaign brings the cards. A chain without them runs only to report its end.
bool ChainOfferManager::MayRun(ChainOfferProgress& chain) const {
    const auto campaign = FindCampaign(chain.CampaignId);
    // Cards are tried first, so a chain with a usable campaign gets them even if its expiry is
    // due. If the campaign is gone, the chain may run only once the time is confirmed and its
    // expiry is due; before that it is passed over.
    return (campaign && _bridge.TryAttachCards(chain, *campaign)) ||
           (IsTimeConfirmed() && chain.IsExpiryDue(NowUtc()));
}

void ChainOfferManager::PublishChange() {
    // Set before _changed is published, so that subscribers who read IsVisible get the new value.
    // The end is exclusive: at EndUtc itself the chain is hidden. This doesn't wait for confirmed
    // time, so a wrong clock can hide a chain but not expire it.
    _isVisible.Set(ChainOfferProgress::IsLive(_current) && _current->HasCards() &&
                   NowUtc() < _current->EndUtc);
    _changed.Publish(true);
}

// Waits for the server's time: a wrong device clock must not end a chain for good.
bool ChainOfferManager::IsExpiryDue() const {
    // False without a chain, so the state can be derived before there is one.
    return _current && IsTimeConfirmed() && _current->IsExpiryDue(NowUtc());
}

void ChainOfferManager::SetActiveInstance(const ChainOfferProgress::Pointer& chain) {
    _current = chain;
    PublishChange();
}

// A campaign may reuse the id of an earlier one. It is new if it starts after the earlier chain's end.
bool ChainOfferManager::HasHad(const Campaign& campaign) const {
    const auto* entry = Store.Entries().Find(campaign.CampaignId);
    if (!entry) return false;
    const auto& had = **entry;
    // A tombstone without an end time can't be compared with the new start, so it doesn't count as
    // over and its id stays taken.
    const bool isOver = had.IsTombstone() && had.EndUtc != Kiln::DateTime();
    // If the earlier chain ended on 10 May at noon, a campaign with the same id that starts at
    // noon or later is new, and one that starts on 9 May is not. An entry of another framework
    // blocks the id whatever its dates.
    return !isOver || had.FrameworkId != ChainOfferIds::FrameworkId || campaign.StartTimeUtc < had.EndUtc;
}

bool ChainOfferManager::CanCreate(const Campaign& campaign) const {
    return ChainRequirementConfig::AreMet(campaign.As<ChainOfferConfig>().Requirements,
                                          Game.Player.Level.Value());
}

CampaignOffer::Record ChainOfferManager::Create(const Campaign& campaign) {
    // Refuses while any chain is current, even an ended one, so that a new chain can't replace it
    // under its open popup.
    if (_current) return nullptr;
    // If nothing is created, _current stays null. This doesn't publish by itself.
    return _current = _creation.TryCreate(campaign, NowUtc());
}

// Cards

Kiln::Stream<ChainCard> ChainOfferManager::CardClaimed() const { return _claims.CardClaimed; }

// With 5 cards, steps 0 and 1 granted and CurrentStep 2, the states are Claimed, Claimed,
// Available, Locked, Locked. A step out of range is Locked.
ChainCardState ChainOfferManager::GetCardState(int step) const {
    using enum ChainCardState;
    if (!_current || step < 0 || step >= _current->CardCount) return Locked;
    // Comes before the check for a terminal chain, so that cards already granted still show as
    // Claimed after the end.
    if (_current->IsGranted(step)) return Claimed;
    if (_current->IsTerminal() || step != _current->CurrentStep) return Locked;
    const auto& claim = _current->PendingClaim;
    if (!claim) return Available;
    // Only a purchase can be Pending. A claim by ad is Claiming for as long as it lasts.
    return claim->Kind == ChainClaimKind::Iap && _context.IsPurchasePending(claim->IapBundleId) ? Pending
                                                                                                : Claiming;
}

// None doesn't mean that the card can be claimed: steps other than the current one also return it.
// GetCardState tells whether a card is locked.
ChainCardBlocker ChainOfferManager::GetCardBlocker(int step) const {
    using enum ChainCardBlocker;
    if (!ChainOfferProgress::IsLive(_current) || NowUtc() >= _current->EndUtc) return OfferEnded;
    // Besides sparing the other cards, this keeps a caller's step from being used as an index
    // unless it is the current one.
    if (step != _current->CurrentStep || !_current->HasCards()) return None;
    const auto& card = _current->Cards[static_cast<std::size_t>(step)];
    switch (card.Acquisition) {
    case ChainAcquisition::Iap:
        return _connection.IsConnected().Value() ? GetPriceBlocker(card) : Offline;
    case ChainAcquisition::Ad:
        // Asked before the ad's readiness, so that a player without a connection sees Offline and
        // not an endless AdLoading.
        if (!_connectivity.InternetConnectionAvailable().Value()) return Offline;
        return _rewardedEntry.EntryReady().Value() ? None : AdLoading;
    default:
        return None;
    }
}

// Logs a product that the store doesn't know, because it will never have a price.
ChainCardBlocker ChainOfferManager::GetPriceBlocker(const ChainCard& card) const {
    if (!_context.GetLocalizedPrice(card.IapBundleId).empty()) return ChainCardBlocker::None;
    // The text holds no time, so it is the same on each call, and TryMarkReported can recognize
    // it. The same product at another step counts as a new problem.
    const auto problem = Kiln::Format("[ChainOffer] store product missing {0} ({1} step {2})",
                                      ChainOfferGameContext::FindRow(card.IapBundleId)->StoreProductId,
                                      _current->CampaignId, _current->CurrentStep);
    // The order matters: TryMarkReported remembers the text as soon as it is asked. If it ran
    // before the product data had arrived, the real report would be swallowed later.
    if (_context.ProductDataFetched() && _process.TryMarkReported(problem)) Debug::LogError(problem);
    return ChainCardBlocker::PriceLoading;
}

ChainClaimResult ChainOfferManager::Claim(int step) { return _claims.Claim(_current, step); }

void ChainOfferManager::RestoreClaimMachine() { _claims.RestoreClaimMachine(_current); }

void ChainOfferManager::DisposeClaimMachine() { _claims.DisposeClaimMachine(); }

// Popup

void ChainOfferManager::SetReopenPending(bool pending) {
    // An unchanged flag causes no save and no event.
    if (!ChainOfferProgress::IsLive(_current) || _current->ReopenPending == pending) return;
    _writer.Persist(_current, ChainOfferIds::SaveReopen, [&] { _current->ReopenPending = pending; });
    PublishChange();
}

void ChainOfferManager::MarkOpened() {
    if (!ChainOfferProgress::IsLive(_current)) return;
    const auto& token = _process.LaunchToken;
    // The token differs after each launch, so the first opening in a run is saved. Opening again
    // in the same run writes nothing, unless a reopen was pending and has to be cleared.
    if (!_current->ReopenPending && _current->AutoOpenSessionToken == token) return;
    _writer.Persist(_current, ChainOfferIds::SaveOpened, [&] {
        _current->ReopenPending = false;
        _current->AutoOpenSessionToken = token;
    });
    PublishChange();
}

} // namespace Quorvel::Tillwick
