#pragma once

#include "Tillwick.Game/engagement/messages/MessageList.h"

namespace Quorvel::Tillwick {

class GameService;

// Messages about the rain on the main farm, and about the bird.
class WeatherMessages : public IMessageSource {
public:
    explicit WeatherMessages(const GameService& game) : _game(game) {}
    void AddTo(MessageList& messages) const override;

private:
    const GameService& _game;
};

} // namespace Quorvel::Tillwick
