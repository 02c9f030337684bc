#pragma once

namespace Quorvel::Tillwick {

// Where a gain comes from. Analytics report the names.
enum class IncomeType {
    Any,
    None,
    Debug,
    Gachabox,
    Gift,
    Iap,
    Upgrade,
    GemShopPurchase,
    Tutorial,
    Gameplay,
    Ad,
    Plot,
    Prestige,
    Sun,
    DuplicatePiece,
    LevelUp,
    Goal,
    DailyLogin,
    EventGoal,
    Event,
    TechTreeTokenPurchase,
    TechTreeResetPurchase,
    GemSubscription,
    Pet,
    ChainOffer,
    GemOffer,
    CollectionSwipe
};

} // namespace Quorvel::Tillwick
