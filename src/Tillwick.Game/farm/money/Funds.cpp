/*
 * Changes the player's balances and running totals and tells subscribers about gains and payments.
 * Balance maps a currency to its property in the current location or in PlayerData, and the other
 * methods build on it. GainFunds raises the totals, then the balance, then publishes; SpendFunds
 * checks and lowers the balance, then publishes, and leaves the totals alone. Sun coins are set
 * aside on a separate path that touches no balance.
 */
#include "Tillwick.Game/farm/money/Funds.h"

#include "Kiln/base/EnumText.h"
#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Game/config/MainArguments.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/save/PlayerData.h"

#include <cmath>

namespace Quorvel::Tillwick {

static bool IsInPieces(CurrencyType c) { return c == CurrencyType::Gem || c == CurrencyType::ResearchToken; }

// Rounds away the small errors of big numbers: 100 - 90 seeds must still pay for 10. Real fractions stay.
static BigDouble SeedsLeft(BigDouble balance, BigDouble price) {
    const BigDouble rest = balance - price;
    const BigDouble whole = Funds::Pieces(rest);
    // The error of a subtraction grows with the balance, and so does the tolerance. For a balance
    // of 100 it is 1e-12, so a rest of 10.00000000000001 becomes 10, while 100 - 89.5 leaves 10.5,
    // which is 0.5 away from a whole number and stays.
    const double hair = 1e-14 * balance.ToDouble();
    return rest.exponent() < 15 && std::abs((rest - whole).ToDouble()) <= hair ? whole : rest;
}

// A new currency with a balance needs a case here and in RaiseTotals, and one in whole units also
// belongs in IsInPieces.
Kiln::Property<BigDouble>* Funds::Balance(CurrencyType c) const {
    switch (c) {
    case CurrencyType::Coin:
        return &_location.Money;
    case CurrencyType::Seed:
        return &_location.PrestigePoints;
    case CurrencyType::Gem:
        return &_player.Gems;
    case CurrencyType::ResearchToken:
        return &_player.ResearchTokens;
    default:
        return nullptr;
    }
}

BigDouble Funds::CurrentBalance(CurrencyType c) const {
    const auto* balance = Balance(c);
    if (!balance) return _location.Money.Value();
    return IsInPieces(c) ? Pieces(balance->Value()) : balance->Value();
}

BigDouble Funds::Pieces(BigDouble amount) { return BigDouble(std::round(amount.ToDouble())); }

void Funds::GainFunds(BigDouble funds, CurrencyType c, const std::string& incomeType,
                      const std::string& incomeDetail) {
    // Must come before the balance changes, because some totals are first lifted to the balance.
    // With a lifetime total of 0, 50 coins and a gain of 20, the total becomes 70; the other way
    // round it would be 90.
    RaiseTotals(funds, c);
    ChangeCurrencyBalance(funds, c);
    Income.Publish({c, funds, incomeDetail, incomeType});
}

void Funds::RaiseTotals(BigDouble funds, CurrencyType c) {
    const auto raise = [funds](Kiln::Property<BigDouble>& total, BigDouble atLeast = BigDouble::ZERO) {
        total.Set(BigDouble::Max(atLeast, total.Value()) + funds);
    };
    switch (c) {
    case CurrencyType::Coin:
        raise(_location.GenerationLifeTimeEarnings);
        _player.SessionEarnings += funds;
        // Session earnings include event coins, but the lifetime total and its digits count the
        // main farm alone.
        if (_location.ID() != MainArguments::DEFAULT_ID) return;
        raise(_player.LifetimeEarnings, _location.Money.Value());
        return _player.LTEDigits.Set(std::max(_player.LTEDigits.Value(),
                                              static_cast<int>(_player.LifetimeEarnings.Value().exponent())));
    case CurrencyType::Seed:
        return raise(_location.CumulativePrestigePoints, _location.PrestigePoints.Value());
    case CurrencyType::Gem:
        return raise(_player.CumulativeGems);
    case CurrencyType::ResearchToken:
        return raise(_player.LifetimeResearchTokens);
    default:
        return;
    }
}

bool Funds::SpendFunds(BigDouble price, CurrencyType c, const std::string& spendType,
                       const std::string& spendDetail) {
    // Has to precede CurrentBalance, which returns the coins for such a currency, so the price
    // would be compared with them.
    if (!Balance(c)) {
        Debug::LogWarning("Nothing can be paid in " + Kiln::EnumText(c) + ".");
        return false;
    }
    const BigDouble balance = CurrentBalance(c);
    if (balance < price) {
        Debug::Log("Insufficient funds, " + balance.ToString() + " < " + price.ToString());
        return false;
    }
    ChangeCurrencyBalance(-price, c);
    Spend.Publish({c, price, spendDetail, spendType});
    return true;
}

// Also keeps the coins in the save, because the phone may end the game before they are claimed.
void Funds::GainSunFunds(BigDouble funds) {
    SunEventProfit += funds;
    _location.UnpaidSunCoins += funds;
}

void Funds::ChangeCurrencyBalance(BigDouble value, CurrencyType c) {
    auto* balance = Balance(c);
    if (!balance) return;
    const BigDouble old = CurrentBalance(c);
    // SeedsLeft expects a positive price, hence the sign. The check that the balance suffices is
    // in SpendFunds, so direct callers who take something away must make it themselves.
    if (c == CurrencyType::Seed && value < BigDouble::ZERO) return balance->Set(SeedsLeft(old, -value));
    balance->Set(IsInPieces(c) ? Pieces(old + value) : old + value);
}

} // namespace Quorvel::Tillwick
