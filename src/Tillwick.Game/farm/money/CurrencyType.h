#pragma once

namespace Quorvel::Tillwick {

// What a gain or a price is counted in. Only Coin, Seed, Gem and ResearchToken have a balance.
enum class CurrencyType { Any, None, Coin, Seed, Gem, Gacha, Exp, ResearchToken };

} // namespace Quorvel::Tillwick
