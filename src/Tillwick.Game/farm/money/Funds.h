#pragma once

#include "Kiln/streams/Property.h"
#include "Tillwick.Game/farm/money/FundsNotice.h"

#include <string>

namespace Quorvel::Tillwick {

class EventState;
class PlayerData;

// The player's balances: coins and seeds of the farm on the screen, gems and research tokens everywhere. All
// gains and payments but those for research go through here. Income and Spend send them.
class Funds {
public:
    Funds(PlayerData& player, EventState& currentLocation) : _player(player), _location(currentLocation) {}

    // For a currency without a balance, returns the balance of coins.
    BigDouble CurrentBalance(CurrencyType c) const;
    BigDouble SpendableGems() const { return CurrentBalance(CurrencyType::Gem); }
    // Rounds gems and research tokens to whole numbers, which sums of big numbers may miss slightly.
    static BigDouble Pieces(BigDouble amount);

    void GainFunds(BigDouble funds, CurrencyType c, const std::string& incomeType,
                   const std::string& incomeDetail);
    // Pays if the balance is sufficient. Returns whether it was.
    bool SpendFunds(BigDouble price, CurrencyType c, const std::string& spendType,
                    const std::string& spendDetail);
    // Adds to a balance without sending Income or Spend.
    void ChangeCurrencyBalance(BigDouble value, CurrencyType c);

    // Coins collected while the sun shines are set aside until the player claims them.
    void GainSunFunds(BigDouble funds);
    BigDouble SunEventProfit;

    const Kiln::Subject<FundsGained> Income;
    const Kiln::Subject<FundsSpent> Spend;

private:
    // Null for currencies without a balance.
    Kiln::Property<BigDouble>* Balance(CurrencyType c) const;
    void RaiseTotals(BigDouble funds, CurrencyType c);

    PlayerData& _player;
    EventState& _location;
};

} // namespace Quorvel::Tillwick
