#pragma once

namespace Quorvel::Tillwick {

// The currency of a gain or a price. Only Coin, Seed, Gem and ResearchToken have a balance in Funds.
enum class CurrencyType { Any, None, Coin, Seed, Gem, Gacha, Exp, ResearchToken };

} // namespace Quorvel::Tillwick
