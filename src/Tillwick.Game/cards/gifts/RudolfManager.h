#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Kiln/streams/Property.h"
#include "Tillwick.Game/cards/gifts/GiftBoxCampaignData.h"

namespace Kiln {
class ClassInfo;
}

namespace Quorvel::Tillwick {

class CardData;
class GachaService;
class GameService;
class ILocalizationService;
class PopupHost;
class SessionStartService;

// The seasonal gift box. During a campaign, it sometimes brings a missing piece of one crop's card when the
// player comes back, once they have had nine plots.
class RudolfManager : public Kiln::IInitializable {
public:
    static void Describe(Kiln::ClassInfo& info);
    RudolfManager(GameService& game, const GachaService& gacha, const SessionStartService& sessions,
                  PopupHost& popups, const ILocalizationService& texts);
    void Initialize() override;

    const std::vector<GiftBoxCampaignData> CampaignData;
    // The first campaign that is on now, or null.
    const GiftBoxCampaignData* GetCurrentCampaign() const;

    // Whether the player has waited long enough for the next gift.
    Kiln::ReadOnlyProperty<bool> NextPieceAvailable;

    // For the screen that opens the box: the gift's title, and the time until the next gift, if there is one.
    Kiln::Stream<std::string> GachaGiftTopicText() const { return _giftTitle; }
    Kiln::Stream<std::string> TimeUntilNextGift() const;

private:
    void ClampTimerVsCurrentCampaign();
    bool IsGiftDue() const;
    void CheckForNewPiece();
    const CardData* GetCardDataForPlot(const std::string& crop) const; // null for an unknown crop
    void GiveNextPiece(const CardData& card) const;

    GameService& _game;
    const GachaService& _gacha;
    const SessionStartService& _sessions;
    PopupHost& _popups;
    Kiln::Subscription _gift;
    const ILocalizationService& _texts;
    Kiln::Property<std::string> _giftTitle;
};

} // namespace Quorvel::Tillwick
