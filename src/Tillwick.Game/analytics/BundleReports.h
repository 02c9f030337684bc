#pragma once

namespace Quorvel::Tillwick {

class GameAnalytics;
class IAPManager;
class OfferManager;
class PlayerData;
class UIState;

// Reports which bundles are offered, looked at, refused and bought.
class BundleReports {
public:
    BundleReports(GameAnalytics& analytics, const OfferManager& offers, const PlayerData& player,
                  const UIState& uiState, const IAPManager& store);
};

} // namespace Quorvel::Tillwick
