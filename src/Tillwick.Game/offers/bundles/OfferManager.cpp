/*
 * Runs the life of the bundle on offer, whose state is kept in PlayerData: its id, origin, crop
 * and remaining time. Begin checks a pick and Put stores it; CurrentOffer follows from the stored
 * id. End only sets the timer to zero, and OnEnded clears the rest when OfferOn turns false.
 * Initialize first drops a saved offer that no longer fits, then subscribes to the timer, the
 * store and the moments that bring new offers. The fifth bed's offer may interrupt another, which
 * OnEnded resumes one frame later.
 */
#include "Tillwick.Game/offers/bundles/OfferManager.h"

#include "Kiln/streams/CombineLatest.h"
#include "Tillwick.Core/Streams.h"
#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Core/network/ITimeService.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/farm/FarmTimers.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/progression/tutorial/TutorialStepRules.h"
#include "Tillwick.Game/save/ISaveLoad.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/shop/store/IAPManager.h"
#include "Tillwick.Game/ui/UIManager.h"
#include "Tillwick.Game/ui/menus/PopupHost.h"

#include <functional>

namespace Quorvel::Tillwick {

OfferManager::OfferManager(GameService& game, const FarmTimers& timers, const IAPManager& store,
                           BundleChoice& bundles, ISaveLoad& saveLoad, PopupHost& popups)
    : Items(bundles.Items), CurrentOffer(game.Player.CurrentOfferBundleID
                                             .Map([&items = Items](const std::string& id) {
                                                 // An id that isn't in the table gives null, so
                                                 // subscribers need no special case for a bundle that
                                                 // was removed from it.
                                                 const auto* offer = items.Find(id);
                                                 return offer ? *offer : nullptr;
                                             })
                                             .ToProperty()),
      _game(game), _timers(timers), _store(store), _bundles(bundles), _saveLoad(saveLoad), _popups(popups) {}

bool OfferManager::IsPlotFiveOffer(const std::string& bundleId) {
    // Any id with this prefix counts, whatever follows it. The after-sun id
    // "com.quorvel.brusk.bundleftd1" doesn't match, because it has no dot after "bundle".
    return bundleId.starts_with("com.quorvel.brusk.bundle.ftdplot");
}

std::shared_ptr<const IAPItem> OfferManager::CurrentProduct() const {
    const auto found = IAPManager::Find(_game.Player.CurrentOfferBundleID.Value());
    if (!found) return nullptr;
    // The crop belongs to this offer alone, so it is written to a copy and the product that Find
    // returned stays unchanged.
    const auto product = std::make_shared<IAPItem>(*found);
    if (product->Reward.isCropReward()) product->Reward.PlotName = _game.Player.CurrentOfferPlotName;
    return product;
}

void OfferManager::Initialize() {
    // On other farms nothing is subscribed, so this object neither starts offers there nor clears
    // ended ones.
    if (!_game.IsMainLocation()) return;
    DropUnfitOffer();
    auto& farm = *_game.Farm;
    farm.Add(_timers.OfferOn.Filter(RXExt::IsFalse).Subscribe([this](bool) { OnEnded(); }));
    farm.Add(_store.IAPCompleted.Subscribe([this](const auto& purchase) { EndIfBought(purchase); }));
    // A pending payment ends the fifth bed's offer too: the player has accepted it.
    farm.Add(_store.PendingProducts.Added().Subscribe([this](const std::string& pending) {
        // Pending payments are known by the store's product id, not the bundle id. Other offers
        // continue while their payment is pending and end in EndIfBought.
        const auto product = CurrentProduct();
        if (product && IsPlotFiveOffer(product->BundleId) && pending == product->StoreProductId) End();
    }));
    WatchMoments();
}

// Ends a saved offer that is no longer possible: the table or what the player owns may have changed. The
// fifth bed's offer never outlasts a visit.
void OfferManager::DropUnfitOffer() {
    const auto& saved = _game.Player.CurrentOfferBundleID.Value();
    if (saved == "none") return;
    const auto reason = _bundles.ReasonAgainst(saved);
    if (!reason.empty()) Debug::LogWarningFormat("[FTD] offer '{0}' dropped: {1}", saved, reason);
    if (!reason.empty() || IsPlotFiveOffer(saved)) End();
}

// When offers begin

void OfferManager::WatchMoments() {
    const auto& exits = _game.UI->MenuExits;
    const auto sunIsOver = exits.Filter(std::mem_fn(&MenuExit::EndsSun));
    const auto isBack = exits.Filter([this](const MenuExit& exit) {
        const int session = _game.Player.SessionNumber.Value();
        // A setting of 0 or less counts as 1, which avoids a division by zero. With 5, sessions 5,
        // 10 and 15 pass; session 0 is excluded explicitly, since 0 % 5 is 0 too.
        const int every = std::max(1, _game.settings.AmountOfSessionsBetweenOfferChecks);
        return exit.menu == "welcomeBackPopup" && session != 0 && session % every == 0;
    });
    // A new game also reaches a count of one bed, so HarvestsDone must be above zero. First lets
    // this happen once per Initialize.
    const auto seasonBegins = _game.Plots.UnlockedPlots.CountChanges().First([this](std::size_t beds) {
        return beds == 1 && _game.Player.HarvestsDone.Value() > 0 && !_timers.OfferOn.Value();
    });

    // Starts a timer at the given moment and calls the offer function when it fires. Another offer
    // may have begun during the delay, so the functions passed in must check OfferOn again.
    const auto offerAfter = [this](const auto& moment, auto offer) {
        const auto isDue = moment.FlatMap([&settings = _game.settings](const auto&) {
            return Kiln::Timer(settings.DebugBuild ? 3 : settings.OfferDelayAfterTrigger);
        });
        // The function is copied into the callback, which runs long after WatchMoments has
        // returned.
        _game.Farm->Add(isDue.Subscribe([offer](std::int64_t) { offer(); }));
    };
    // An early offer in the settings takes the place of the after-sun bundle. The condition inside
    // First means that a sun ending during another offer doesn't use up the single chance.
    if (_game.settings.EarlyOfferBundleId.empty())
        offerAfter(sunIsOver.First([this](const auto&) { return !_timers.OfferOn.Value(); }),
                   [this] { CreateOfferAfterSun(); });
    WatchEarlyOffer(sunIsOver);
    offerAfter(isBack, [this] { TryGiveRecurringOffer(); });
    offerAfter(seasonBegins, [this] { TryGiveRecurringOffer(); });
}

// Opens the early offer after the first sun, whether the player has claimed its coins or left its menu. Does
// nothing unless the settings name a known product.
void OfferManager::WatchEarlyOffer(const Kiln::Stream<MenuExit>& sunIsOver) {
    if (!IAPManager::Find(_game.settings.EarlyOfferBundleId)) return;
    // CombineLatest gives nothing until each source has a value, so nothing is due before a sun
    // has ended, even if the step and the flag already fit.
    const auto isDue =
        Kiln::CombineLatest(_game.CurrentLocation.PlayerGoalStep, _game.Player.HasSeenEarlyBundleOffer,
                            sunIsOver, [](int step, bool seen, const MenuExit&) {
                                return step == NumberOf(TutorialStep::unlock_blueberries) && !seen;
                            });
    _game.Farm->Add(_popups.AskForOffer({.Name = "EarlyOffer", .IsDue = isDue, .Menu = Menu::EarlyOfferPopup},
                                        PopupHost::HasNoIcon));
}

// Beginning and ending

void OfferManager::TryGiveRecurringOffer() {
    // The timer is checked before a bundle is picked, because GiveBundleIDForOffer gives some
    // bundles only once and a pick during another offer would be wasted.
    if (!_timers.OfferOn.Value()) CreateOffer(_bundles.GiveBundleIDForOffer());
}

void OfferManager::CreateOffer(const OfferPick& pick) {
    Debug::Log("Check if there is a valid offer for " + pick.BundleId);
    if (!pick.BundleId.empty() && !_timers.OfferOn.Value()) Begin(pick, "default");
}

// Logs an error if the settings name a bundle that can't be offered.
void OfferManager::CreateOfferAfterSun() {
    if (_timers.OfferOn.Value()) return; // the next chance is the first sun after a reload of the farm
    const auto pick = _bundles.GiveBundleIDAfterSun();
    CreateOffer(pick);
    // Begin reports no result, so success is read from the stored id. It differs if ReasonAgainst
    // refused the bundle or if Put found no time left.
    if (!pick.BundleId.empty() && _game.Player.CurrentOfferBundleID.Value() != pick.BundleId)
        Debug::LogErrorFormat(
            "[FTD] CreateOffer failed for after-sun bundle '{0}' — check offers.tsv and the "
            "BundleOfferedAfterSun Remote Config value",
            pick.BundleId);
}

// Skips the OfferOn check of CreateOffer, so Begin overwrites an offer that is still running.
void OfferManager::ForceCreateOffer(const OfferPick& pick) { Begin(pick, "debug"); }

void OfferManager::DebugForceRecurringOffer() {
    const auto pick = _bundles.GiveRecurringBundle();
    if (!pick.BundleId.empty()) ForceCreateOffer(pick);
}

void OfferManager::Begin(const OfferPick& pick, const char* originator) {
    const auto& id = pick.BundleId;
    // This check must come first: the table row and the product are dereferenced below without
    // another test.
    if (const auto reason = _bundles.ReasonAgainst(id); !reason.empty())
        return Debug::LogWarningFormat("[FTD] CreateOffer('{0}') skipped: {1}", id, reason);
    const auto product = IAPManager::Find(id);
    const auto lasts = Kiln::TimeSpan::FromSeconds((*Items.Find(id))->OfferDuration);
    // A new offer counts as unseen. The fifth bed's leaves the flag as it is, because the flag
    // still belongs to the offer it may have interrupted.
    if (!IsPlotFiveOffer(id)) _game.Player.CurrentOfferSeen.Set(false);
    OfferOriginator.Set(originator);
    Put({pick, product->Reward.isCropReward() ? _bundles.GivePlotIDforBundle() : "",
         _game.timeService.NowUTC() + lasts});
    // Published here and not in Put, so that resuming an interrupted offer doesn't announce it a
    // second time.
    OfferBegun.Publish(CurrentOffer.Value());
}

// Sets the bundle's id last, because its subscribers read the other values.
void OfferManager::Put(const Offer& offer) {
    auto& player = _game.Player;
    // Working from the end time serves new and resumed offers alike. One interrupted with 600
    // seconds left and resumed 60 seconds later gets 540; one whose end has passed meanwhile isn't
    // put back.
    const auto left = (offer.end - _game.timeService.NowUTC()).TotalSeconds();
    if (left <= 0) return;
    player.OfferTimer.Set(static_cast<float>(left));
    player.CurrentOfferOrigin.Set(offer.pick.Origin);
    player.CurrentOfferPlotName = offer.crop;
    Debug::Log("setting current offer bundleID to " + offer.pick.BundleId);
    // Notifies even if the id is unchanged, as when a running offer is replaced by one of the same
    // bundle.
    player.CurrentOfferBundleID.SetAndNotify(offer.pick.BundleId);
}

void OfferManager::CreatePlotFiveOffer() {
    const auto pick = _bundles.GiveBundleIDForPlotFive();
    if (pick.BundleId.empty()) return;
    auto& player = _game.Player;
    // The running offer must be copied before Begin overwrites its values. Its end is kept as a
    // point in time, so its clock goes on during the interruption.
    if (_timers.OfferOn.Value())
        _interrupted = {{player.CurrentOfferBundleID.Value(), player.CurrentOfferOrigin.Value()},
                        player.CurrentOfferPlotName,
                        _game.timeService.NowUTC() + Kiln::TimeSpan::FromSeconds(player.OfferTimer.Value())};
    _bundles.Use(OfferPlacement::afterPlotFivePurchase);
    _saveLoad.Save(player, "plot_five_offer"); // it is offered only once, even if the game ends now
    Begin(pick, "default");
}

void OfferManager::OnEnded() {
    auto& player = _game.Player;
    player.CurrentOfferBundleID.Set("none");
    player.CurrentOfferOrigin.Set("");
    player.CurrentOfferPlotName.clear();
    if (!_interrupted) return;
    // Resumes the interrupted offer only after all subscribers know that the fifth bed's offer has ended.
    _game.Farm->Add(Kiln::NextFrame().Subscribe([this, offer = *_interrupted](std::int64_t) {
        Put(offer);
        _saveLoad.Save(_game.Player, "offer_resumed"); // the last save may still contain the ended offer
    }));
    // The callback has its own copy. Without this reset, the end of the resumed offer would try to
    // resume it again.
    _interrupted.reset();
}

void OfferManager::RejectCurrentOffer() {
    if (!_timers.OfferOn.Value()) return;
    // The id is copied before End, because OnEnded sets it to "none" and subscribers to
    // OfferRejected need the rejected one.
    const auto bundle = _game.Player.CurrentOfferBundleID.Value();
    End();
    OfferRejected.Publish(bundle);
}

// The offer stays if the same bundle was bought for another crop.
void OfferManager::EndIfBought(const IAPTransactionState& purchase) {
    const auto& item = *purchase.Item;
    const auto& player = _game.Player;
    // Rewards without a crop always pass. For the others the crops must be equal, and a missing
    // name counts as empty, so it matches only an offer without a crop.
    const bool isSameCrop =
        !item.Reward.isCropReward() || item.Reward.PlotName.value_or("") == player.CurrentOfferPlotName;
    if (item.BundleId == player.CurrentOfferBundleID.Value() && isSameCrop) End();
}

// The id, origin and crop stay until OnEnded clears them, so that a bought, rejected or expired
// offer ends in the same way.
void OfferManager::End() { _game.Player.OfferTimer.Set(0); }

} // namespace Quorvel::Tillwick
