#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Tillwick.Game/ads/INoAdsEntitlement.h"
#include "Tillwick.Game/offers/noads/NoAdsRecord.h"

namespace Quorvel {
class ITimeService;
}

namespace Quorvel::Tillwick {

class PlayerData;
class RewardedLoadPolicy;
struct IAPItem;
struct PurchaseNote;

// Keeps the No Ads days that the player has paid for. A grant that has ended stays in the save, so that a
// wrong date on the device takes nothing from the player.
class NoAdsEntitlement : public INoAdsEntitlement, public Kiln::IInitializable {
public:
    NoAdsEntitlement(PlayerData& player, const ITimeService& time, RewardedLoadPolicy& loadPolicy);
    void Initialize() override;

    Kiln::ReadOnlyProperty<bool> IsActive() const override { return _isActive; }
    // The key of the package that the player has now, or "none".
    Kiln::ReadOnlyProperty<std::string> Status() const { return _status; }
    // Sends each grant once, when its days have run out.
    const Kiln::Subject<NoAdsGrant> Expired;

    // Returns the package that a payment brings: the one in its purchase note, or else the one last offered
    // for the product, with the gems of the sale if the item names them. Returns nothing if the package is
    // unknown, and for other products.
    std::optional<NoAdsPackage> PackageOf(const IAPItem& item, const PurchaseNote* note,
                                          bool isRestored) const;
    // Call this inside the save that delivers the payment.
    void Grant(const NoAdsPackage& package, const std::string& transactionId);

private:
    // Grants the lifetime package if the player owns its product but the grant is missing: an older version
    // of the game may have saved only the product.
    void GrantWhatIsOwned();
    bool HasDaysLeft() const;
    std::string StatusNow() const;
    void Refresh();

    PlayerData& _player;
    const ITimeService& _time;
    RewardedLoadPolicy& _loadPolicy;
    Kiln::Property<bool> _isActive;
    Kiln::Property<std::string> _status;
    Kiln::Subscription _clock;
};

} // namespace Quorvel::Tillwick
