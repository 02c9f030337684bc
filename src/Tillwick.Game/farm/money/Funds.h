#pragma once

#include "Kiln/streams/Property.h"
#include "Tillwick.Game/farm/money/FundsNotice.h"

#include <string>

namespace Quorvel::Tillwick {

class EventState;
class PlayerData;

// The player's balances: coins and seeds of the shown farm, gems and research tokens everywhere. Every gain
// and every payment goes through here and is announced.
class Funds {
public:
    Funds(PlayerData& player, EventState& currentLocation) : _player(player), _location(currentLocation) {}

    // The currency's balance; what has no balance shows the coins.
    BigDouble CurrentBalance(CurrencyType c) const;
    BigDouble SpendableGems() const { return CurrentBalance(CurrencyType::Gem); }
    // Gems and research tokens are counted in pieces, which sums of big numbers may miss by a hair.
    static BigDouble Pieces(BigDouble amount);

    void GainFunds(BigDouble funds, CurrencyType c, const std::string& incomeType,
                   const std::string& incomeDetail);
    // Pays if the balance is enough; answers whether it was.
    bool SpendFunds(BigDouble price, CurrencyType c, const std::string& spendType,
                    const std::string& spendDetail);
    // Adds to a balance without telling anybody.
    void ChangeCurrencyBalance(BigDouble value, CurrencyType c);

    // Coins collected while the sun shines are set aside until the player claims them.
    void GainSunFunds(BigDouble funds);
    BigDouble SunEventProfit;

    const Kiln::Subject<FundsGained> Income;
    const Kiln::Subject<FundsSpent> Spend;

private:
    // Null for currencies without a balance.
    const Kiln::Property<BigDouble>* Balance(CurrencyType c) const;
    void RaiseTotals(BigDouble funds, CurrencyType c);

    PlayerData& _player;
    EventState& _location;
};

} // namespace Quorvel::Tillwick
