#pragma once

#include "Kiln/canvas/Picture.h"
#include "Kiln/container/Lifecycle.h"
#include "Kiln/streams/Property.h"

#include <string>

namespace Kiln {
class ClassInfo;
}

namespace Quorvel::Tillwick {

class GameService;
class IAPManager;
class ILocalizationService;
class PopupHost;
struct IAPItem;
struct IAPTransactionState;

// Thanks the player for buying a consumable product. The popups open above any menu, and offers open them for
// their own products.
class PurchaseThanks : public Kiln::IInitializable {
public:
    static constexpr const char* ThanksPopup = "gemPurchaseThankYou";
    static constexpr const char* BundleThanksPopup = "bundlePurchaseThankYou";

    static void Describe(Kiln::ClassInfo& info);
    PurchaseThanks(const GameService& game, const IAPManager& store, PopupHost& popups,
                   const ILocalizationService& texts)
        : _game(game), _store(store), _popups(popups), _texts(texts) {}
    void Initialize() override;

    void OpenThanksPopupMenu() const { Open(ThanksPopup); }
    // Closes ThanksPopup first.
    void OpenBundleThanksPopupMenu();
    void Close(const std::string& exitReason);
    void TellOfGems(std::int64_t gems) const;

    Kiln::Property<Kiln::Picture> Picture; // of what was bought

private:
    void ThankFor(const IAPTransactionState& purchase);
    static std::string PictureOf(const IAPItem& item);
    void Open(const char* popup) const;

    const GameService& _game;
    const IAPManager& _store;
    PopupHost& _popups;
    const ILocalizationService& _texts;
    Kiln::Subscription _thanks;
};

} // namespace Quorvel::Tillwick
