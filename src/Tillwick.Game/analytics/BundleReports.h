#pragma once

namespace Quorvel::Tillwick {

class GameAnalytics;
class IAPManager;
class OfferManager;
class PlayerData;
class UIState;

// Reports which bundles are offered, opened, rejected and bought.
class BundleReports {
public:
    BundleReports(GameAnalytics& analytics, const OfferManager& offers, const PlayerData& player,
                  const UIState& uiState, const IAPManager& store);
};

} // namespace Quorvel::Tillwick
