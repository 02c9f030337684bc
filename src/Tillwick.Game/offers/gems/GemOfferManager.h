#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Tillwick.Game/campaigns/lifecycle/ILiveCampaigns.h"
#include "Tillwick.Game/offers/IPromotedOffer.h"

#include <cstdint>
#include <memory>

namespace Kiln {
class ClassInfo;
}

namespace Quorvel {
class IServerTimeSync;
}

namespace Quorvel::Tillwick {

class CampaignProgressStore;
class GameService;
class GemOfferAnalytics;
class GemOfferProgress;
class ICampaignLifecycles;
class IConfigProvider;
class ISaveLoad;
class RewardService;
struct Campaign;
struct OfferSales;

enum class GemOfferPurchaseResult {
    Purchased,
    NotEnoughGems,
    Unavailable, // nothing was bought, and no gems are gone
};

// Runs the gem offer of the main farm: two things, sold together once in each campaign, for gems.
class GemOfferManager : public IGemOfferVisibility, public Kiln::IInitializable, public Kiln::IDisposable {
public:
    using Offer = std::shared_ptr<GemOfferProgress>;

    static void Describe(Kiln::ClassInfo& info);
    GemOfferManager(GameService& game, CampaignProgressStore& store, const IConfigProvider& configs,
                    ICampaignLifecycles& lifecycles, const IServerTimeSync& serverTime, ISaveLoad& saveLoad,
                    RewardService& rewards, const GemOfferAnalytics& analytics, const OfferSales& sales);
    void Initialize() override;
    void Dispose() override { _updates.End(); }

    // The offer that is on, or null.
    Kiln::ReadOnlyProperty<Offer> ActiveInstance() const { return _activeInstance; }
    Kiln::ReadOnlyProperty<std::int64_t> SecondsLeft() const { return _secondsLeft; }
    Kiln::Stream<std::string> TimeLeft() const;
    Kiln::ReadOnlyProperty<bool> IsShowable() const override { return _isShowable; }
    Kiln::ReadOnlyProperty<std::optional<Kiln::DateTime>> CampaignStartUtc() const override {
        return _campaignStartUtc;
    }
    LiveCampaignSource LiveCampaign() const;

    // Buys the offer that is on.
    GemOfferPurchaseResult Purchase();

private:
    void Update();
    Offer FindActive() const;
    Offer TryCreate();
    bool CanCreate(const Campaign& campaign) const;
    GemOfferPurchaseResult Sell(GemOfferProgress& offer);

    GameService& _game;
    CampaignProgressStore& _store;
    const IConfigProvider& _configs;
    ICampaignLifecycles& _lifecycles;
    const IServerTimeSync& _serverTime;
    ISaveLoad& _saveLoad;
    RewardService& _rewards;
    const GemOfferAnalytics& _analytics;
    const OfferSales& _sales;

    const Kiln::Property<Offer> _activeInstance;
    const Kiln::Property<std::int64_t> _secondsLeft;
    const Kiln::ReadOnlyProperty<bool> _isShowable;
    const Kiln::ReadOnlyProperty<std::optional<Kiln::DateTime>> _campaignStartUtc;
    Kiln::Subscription _next; // keeps the skin of the next offer's campaign coming
    Kiln::Subscription _updates;
};

} // namespace Quorvel::Tillwick
