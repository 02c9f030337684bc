#pragma once

#include "Tillwick.Game/engagement/messages/MessageList.h"

namespace Quorvel::Tillwick {

class GameService;
class ILocalizationService;
class OfferManager;
class Prestige;
class TimeAway;

// Messages about the main farm: the tractor, the next bed, and a bundle that won't be on offer much longer.
class FarmMessages : public IMessageSource {
public:
    FarmMessages(const GameService& game, const TimeAway& timeAway, const Prestige& prestige,
                 const OfferManager& offers, const ILocalizationService& texts)
        : _game(game), _timeAway(timeAway), _prestige(prestige), _offers(offers), _texts(texts) {}
    void AddTo(MessageList& messages) const override;

private:
    void AddTractor(MessageList& messages) const;
    void AddOffer(MessageList& messages) const;
    void AddNextBed(MessageList& messages) const;

    const GameService& _game;
    const TimeAway& _timeAway;
    const Prestige& _prestige;
    const OfferManager& _offers;
    const ILocalizationService& _texts;
};

} // namespace Quorvel::Tillwick
