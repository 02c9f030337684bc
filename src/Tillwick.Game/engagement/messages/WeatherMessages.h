#pragma once

#include "Tillwick.Game/engagement/messages/MessageList.h"

namespace Quorvel::Tillwick {

class GameService;

// Tells what comes and goes in the sky: the rain at home, and the bird.
class WeatherMessages : public IMessageSource {
public:
    explicit WeatherMessages(const GameService& game) : _game(game) {}
    void AddTo(MessageList& messages) const override;

private:
    const GameService& _game;
};

} // namespace Quorvel::Tillwick
