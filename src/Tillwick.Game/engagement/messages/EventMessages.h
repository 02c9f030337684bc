/*
 * Reads the events' runners and the saved states of their farms through references, which must
 * outlive it. AddTo handles what follows from the events' dates and leaves the rain, which depends
 * on a timer of each farm, to AddRain.
 */
#pragma once

#include "Tillwick.Game/engagement/messages/MessageList.h"

namespace Quorvel {
class ITimeService;
}

namespace Quorvel::Tillwick {

class EventCollectionRunner;
class ILocalizationService;
class PlayerData;

// Messages when an event opens or closes, and about rewards and rain there.
class EventMessages : public IMessageSource {
public:
    EventMessages(const EventCollectionRunner& events, const PlayerData& player, const ITimeService& time,
                  const ILocalizationService& texts)
        : _events(events), _player(player), _time(time), _texts(texts) {}
    void AddTo(MessageList& messages) const override;

private:
    void AddRain(MessageList& messages) const;

    const EventCollectionRunner& _events;
    const PlayerData& _player;
    const ITimeService& _time;
    const ILocalizationService& _texts;
};

} // namespace Quorvel::Tillwick
