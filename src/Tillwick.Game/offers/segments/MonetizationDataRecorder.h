#pragma once

#include "Kiln/container/Lifecycle.h"

#include <cstdint>
#include <string>

namespace Quorvel::Tillwick {

class GameService;
class IAPManager;

// Records what the player has paid.
class MonetizationDataRecorder : public Kiln::IInitializable {
public:
    MonetizationDataRecorder(GameService& game, const IAPManager& store) : _game(game), _store(store) {}
    void Initialize() override;

    // Records each purchase once. The price is in cents.
    void Capture(const std::string& transactionId, std::int32_t fixedPrice);

private:
    GameService& _game;
    const IAPManager& _store;
};

} // namespace Quorvel::Tillwick
