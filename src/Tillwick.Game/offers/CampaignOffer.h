#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Tillwick.Game/campaigns/Campaign.h"
#include "Tillwick.Game/campaigns/lifecycle/ILiveCampaigns.h"
#include "Tillwick.Game/campaigns/lifecycle/WantedCampaign.h"
#include "Tillwick.Game/offers/IPromotedOffer.h"

#include <cstdint>
#include <set>

namespace Quorvel {
class IServerTimeSync;
}

namespace Quorvel::Tillwick {

class CampaignProgress;
class CampaignProgressStore;
class GameService;
class IConfigProvider;
class ISaveLoad;
enum class MenuId;

// Runs the offers of one campaign type on the main farm, one at a time: finds the active one, or begins the
// next.
class CampaignOffer : public IPromotedOffer, public Kiln::IInitializable, public Kiln::IDisposable {
public:
    using Record = std::shared_ptr<CampaignProgress>;

    void Initialize() override;
    void Dispose() override;

    // The player's progress in the active offer, or null.
    Kiln::ReadOnlyProperty<Record> ActiveInstance() const { return _activeInstance; }
    Kiln::ReadOnlyProperty<std::int64_t> SecondsLeft() const { return _secondsLeft; }
    Kiln::Stream<std::string> TimeLeft() const;
    Kiln::ReadOnlyProperty<bool> IsShowable() const override { return _isShowable; }
    Kiln::ReadOnlyProperty<std::optional<Kiln::DateTime>> CampaignStartUtc() const override {
        return _campaignStartUtc;
    }
    LiveCampaignSource LiveCampaign() const;
    // Whether this popup of the active offer can be created now. Reports a problem if the campaign's skin
    // lacks the popup.
    bool CanBuildPopup(MenuId popup) const;
    // A line for each published campaign that the player can't get, with the reason.
    std::string DebugGateReports() const;

protected:
    CampaignOffer(std::string frameworkId, GameService& game, CampaignProgressStore& store,
                  const IConfigProvider& configs, ICampaignLifecycles& lifecycles,
                  const IServerTimeSync& serverTime, ISaveLoad& saveLoad);

    // Returns the offer that is active according to its record, whichever farm is shown.
    Record FindActive() const;
    // Brings the active offer up to date, or begins the next one.
    virtual void Update();
    virtual bool IsOver(const CampaignProgress& offer) const;
    // Whether the server has confirmed the time: the device's clock may have been set back.
    bool IsTimeConfirmed() const;
    // The published campaign of this id, or null.
    Campaign::Pointer FindCampaign(const std::string& campaignId) const;
    // Whether the player has or had this campaign. Each is offered only once.
    virtual bool HasHad(const Campaign& campaign) const;
    // Whether the player meets the conditions that only this type of campaign has.
    virtual bool CanCreate(const Campaign& campaign) const = 0;
    // Begins the campaign for the player, and adds its record to Store.
    virtual Record Create(const Campaign& campaign) = 0;

    GameService& Game;
    CampaignProgressStore& Store;
    ISaveLoad& SaveLoad;

private:
    void Evaluate();
    std::string LogTag() const;
    Campaign::Pointer ChooseNext() const;
    Record TryCreate(const Campaign& campaign);
    const char* FailedGate(const Campaign& campaign) const;

    const std::string _frameworkId;
    const IConfigProvider& _configs;
    const Kiln::ReadOnlyProperty<std::vector<Campaign::Pointer>> _campaigns;
    ICampaignLifecycles& _lifecycles;
    const IServerTimeSync& _serverTime;
    Kiln::Property<Record> _activeInstance;
    Kiln::Property<std::int64_t> _secondsLeft;
    const Kiln::ReadOnlyProperty<bool> _isShowable;
    const Kiln::ReadOnlyProperty<std::optional<Kiln::DateTime>> _campaignStartUtc;
    Kiln::DateTime _endUtc; // end of the last offer, which may still be visible
    WantedCampaign _next;
    std::set<std::string> _creationFailedCampaignIds;
    std::string _lastEvaluationError;
    Kiln::Subscription _rejections;
    Kiln::Subscription _updates;
};

} // namespace Quorvel::Tillwick
