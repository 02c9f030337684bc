#pragma once

#include "Kiln/container/Container.h"

#include <memory>
#include <vector>

namespace Quorvel::Tillwick {

// FarmPopup: the farm stands still behind it, and UIManager::closeMenus reports why it closes.
enum class MenuType { None, FullScreen, Popup, FarmPopup };

// The game's screens and popups, except overlays.
enum class MenuId {
    None,
    LegacyHUDManagerPopup, // the player is planting
    EventFarmStatusFullScreen,
    LanguageSelection,
    ClaimEventRewardsFullScreen,
    PrestigeLockedPopup,
    EventHarvestLockedPopup,
    EventFarmUnlockedPopup,
    EventFarmFTUEPopup,
    EventLockedPopup,
    MapFullScreen,
    EventFarmFailedOfferPopup,
    LoggedOutFromFacebook,
    BundleOfferPopup,
    SocialPopup,
    LifetimeSeedsLeaderboard,
    EventGoalGompletedOverlay,
    EventShopMenu,
    TurtleDayFarmPopup,
    TechTreeScreen,
    TechTreeUpgradePopup,
    WorkshopLockedPopup,
    NewEventAvailablePopup,
    WhatsNewPopup,
    FarmImprovementsFullscreen,
    GachaOdds,
    SyncPopup,
    PlayerStats,
    Settings,
    EarlyOfferPopup,
    FarmerCareerScreen,
    FarmerCareerRewardPopup,
    FarmMastery,
    FarmerCareerTutorialPopup,
    FarmerCareerLevelUp,
    NoInternetPopup,
    Plot5OfferPopup,
    CouponDiscovery,
    CouponActivated,
    ChainOfferPopup,
    GemOfferPopup,
    Survey,
    InterstitialAd,
    NoAdsOfferPopup,
    // The farm's own popups. MenuExits reports them by these names.
    androidQuitPopup,
    AskForNotificationsPopup,
    birdMenu,
    birdRewardMenu,
    ChooseCropMenu,
    cloudEntryMenu,
    cloudInProgressMenu,
    dailyLoginMenu,
    generationsMenu,
    playerGoals,
    rainAdWatchedPopup,
    ReviewMenu,
    seedHelpMenu,
    SiloPopupParent,
    sunEntryMenu,
    sunEventSuccessfull,
    welcomeBackPopup,
    xpromoMenu, // an ordinary popup, which MenuExits doesn't report
};

// A menu that can be open. Two objects with the same id are different menus. Most ids have only one, listed
// here.
class Menu {
public:
    using Handle = std::shared_ptr<const Menu>;

    Menu(Tillwick::MenuId id, Tillwick::MenuType type) : MenuId(id), MenuType(type) {}
    virtual ~Menu() = default;
    Menu(const Menu&) = delete;
    Menu& operator=(const Menu&) = delete;

    const Tillwick::MenuId MenuId;
    const Tillwick::MenuType MenuType;

    static const Handle None; // nothing is open
    static const Handle LegacyHUDManagerPopup;
    static const Handle EventFarmStatusFullScreen;
    static const Handle LanguageSelection;
    static const Handle PrestigeLockedPopup;
    static const Handle EventFarmUnlockedPopup;
    static const Handle EventFarmFTUEPopup;
    static const Handle EventLockedPopup;
    static const Handle MapFullScreen;
    static const Handle LoggedOutFromFacebook;
    static const Handle BundleOfferPopup;
    static const Handle SocialPopup;
    static const Handle LifetimeLeaderboardPopup;
    static const Handle EventGoalGompletedOverlay;
    static const Handle EventShopMenu;
    static const Handle TurtleDayFarmPopup;
    static const Handle TechTreeScreen;
    static const Handle TechTreeUpgradePopup;
    static const Handle WorkshopLockedPopup;
    static const Handle NewEventAvailablePopup;
    static const Handle WhatsNewPopup;
    static const Handle FarmImprovementsFullscreen;
    static const Handle GachaOdds;
    static const Handle SyncPopup;
    static const Handle PlayerStats;
    static const Handle Settings;
    static const Handle EarlyOfferPopup;
    static const Handle FarmerCareerScreen;
    static const Handle FarmMastery;
    static const Handle FarmerCareerTutorialPopup;
    static const Handle FarmerCareerLevelUp;
    static const Handle NoInternetPopup;
    static const Handle Plot5OfferPopup;
    static const Handle CouponDiscovery;
    static const Handle CouponActivated;
    static const Handle ChainOfferPopup;
    static const Handle GemOfferPopup;
    static const Handle Survey;
    static const Handle InterstitialAd;
    static const Handle NoAdsOfferPopup;
    static const Handle androidQuitPopup;
    static const Handle AskForNotificationsPopup;
    static const Handle birdMenu;
    static const Handle birdRewardMenu;
    static const Handle ChooseCropMenu;
    static const Handle cloudEntryMenu;
    static const Handle cloudInProgressMenu;
    static const Handle dailyLoginMenu;
    static const Handle generationsMenu;
    static const Handle playerGoals;
    static const Handle rainAdWatchedPopup;
    static const Handle ReviewMenu;
    static const Handle seedHelpMenu;
    static const Handle sunEntryMenu;
    static const Handle sunEventSuccessfull;
    static const Handle welcomeBackPopup;

    // The menus that buttons can open by their id.
    static const std::vector<Handle> Menus;
};

namespace MenuExt {
// Returns the menu with this id. Raises an error if it isn't in Menu::Menus.
const Menu::Handle& AsMenu(MenuId id);
} // namespace MenuExt

// A menu that carries what its screen shows. The screen is made again each time it opens.
class ContextedMenu : public Menu {
public:
    using Menu::Menu;
    // Returns the menu if it has a context, otherwise null.
    static std::shared_ptr<const ContextedMenu> Of(const Handle& menu) {
        return std::dynamic_pointer_cast<const ContextedMenu>(menu);
    }
    // Adds the context to the screen's container.
    virtual void BindContext(Kiln::Container& container) const = 0;
};

class EmptyContextedMenu : public ContextedMenu {
public:
    using ContextedMenu::ContextedMenu;
    void BindContext(Kiln::Container&) const override {}
};

template <class T> class SingleItemContextMenu : public ContextedMenu {
public:
    SingleItemContextMenu(Tillwick::MenuId id, Tillwick::MenuType type, std::shared_ptr<T> item)
        : ContextedMenu(id, type), Item(std::move(item)) {}
    void BindContext(Kiln::Container& container) const override { container.BindInstance(Item); }

    const std::shared_ptr<T> Item;
};

} // namespace Quorvel::Tillwick
