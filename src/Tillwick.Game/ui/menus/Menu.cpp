/*
 * Creates the shared menu objects and collects those that buttons can open. Each definition calls
 * a helper that fixes the menu's type and, except for WithoutButton, appends the menu to one list.
 * After the last definition that list is copied into Menu::Menus, which AsMenu searches. The order
 * of the definitions therefore matters: a menu defined below the copy couldn't be found by its id.
 */
#include "Tillwick.Game/ui/menus/Menu.h"

#include "Kiln/base/EnumText.h"

#include <algorithm>

namespace Quorvel::Tillwick {

// The menus that buttons can open, in the order of their definitions below.
static std::vector<Menu::Handle>& WithButtons() {
    // A local static is created on first use, so the list exists as soon as the first definition
    // below appends to it.
    static std::vector<Menu::Handle> menus;
    return menus;
}

// Leaves the menu out of the list, so AsMenu raises an error for its id. Code can still open it
// through its constant.
static Menu::Handle WithoutButton(MenuId id) { return std::make_shared<const Menu>(id, MenuType::Popup); }
static Menu::Handle Make(MenuId id, MenuType type) {
    // The list and the constant share one object. The handle is returned as a copy, so it stays
    // valid when the vector grows.
    return WithButtons().emplace_back(std::make_shared<const Menu>(id, type));
}
// The helper decides the type, not the menu's name: SocialPopup, for example, is a full screen.
static Menu::Handle Page(MenuId id) { return Make(id, MenuType::FullScreen); }
static Menu::Handle Popup(MenuId id) { return Make(id, MenuType::Popup); }
static Menu::Handle FarmPopup(MenuId id) { return Make(id, MenuType::FarmPopup); }

// None is in the list too, so a button whose id is None sets the state in which nothing is open.
const Menu::Handle Menu::None = Make(MenuId::None, MenuType::None);
const Menu::Handle Menu::LegacyHUDManagerPopup = Popup(MenuId::LegacyHUDManagerPopup);
const Menu::Handle Menu::EventFarmStatusFullScreen = Page(MenuId::EventFarmStatusFullScreen);
const Menu::Handle Menu::LanguageSelection = Popup(MenuId::LanguageSelection);
const Menu::Handle Menu::PrestigeLockedPopup = Popup(MenuId::PrestigeLockedPopup);
const Menu::Handle Menu::EventFarmUnlockedPopup = Popup(MenuId::EventFarmUnlockedPopup);
const Menu::Handle Menu::EventFarmFTUEPopup = Page(MenuId::EventFarmFTUEPopup);
const Menu::Handle Menu::EventLockedPopup = Popup(MenuId::EventLockedPopup);
const Menu::Handle Menu::MapFullScreen = Page(MenuId::MapFullScreen);
const Menu::Handle Menu::LoggedOutFromFacebook = Popup(MenuId::LoggedOutFromFacebook);
const Menu::Handle Menu::BundleOfferPopup = Popup(MenuId::BundleOfferPopup);
const Menu::Handle Menu::SocialPopup = Page(MenuId::SocialPopup);
// The constant and its id have different names here. AsMenu needs the id,
// LifetimeSeedsLeaderboard.
const Menu::Handle Menu::LifetimeLeaderboardPopup = Page(MenuId::LifetimeSeedsLeaderboard);
const Menu::Handle Menu::EventGoalGompletedOverlay = Page(MenuId::EventGoalGompletedOverlay);
const Menu::Handle Menu::EventShopMenu = Page(MenuId::EventShopMenu);
const Menu::Handle Menu::TurtleDayFarmPopup = Popup(MenuId::TurtleDayFarmPopup);
const Menu::Handle Menu::TechTreeScreen = Page(MenuId::TechTreeScreen);
const Menu::Handle Menu::TechTreeUpgradePopup = Popup(MenuId::TechTreeUpgradePopup);
const Menu::Handle Menu::WorkshopLockedPopup = Popup(MenuId::WorkshopLockedPopup);
const Menu::Handle Menu::NewEventAvailablePopup = Popup(MenuId::NewEventAvailablePopup);
const Menu::Handle Menu::WhatsNewPopup = Popup(MenuId::WhatsNewPopup);
const Menu::Handle Menu::FarmImprovementsFullscreen = Page(MenuId::FarmImprovementsFullscreen);
const Menu::Handle Menu::GachaOdds = Page(MenuId::GachaOdds);
const Menu::Handle Menu::SyncPopup = Popup(MenuId::SyncPopup);
const Menu::Handle Menu::PlayerStats = Page(MenuId::PlayerStats);
const Menu::Handle Menu::Settings = Page(MenuId::Settings);
// Has the type Popup like its neighbours, but can't be looked up by id.
const Menu::Handle Menu::EarlyOfferPopup = WithoutButton(MenuId::EarlyOfferPopup);
const Menu::Handle Menu::FarmerCareerScreen = Page(MenuId::FarmerCareerScreen);
const Menu::Handle Menu::FarmMastery = Popup(MenuId::FarmMastery);
const Menu::Handle Menu::FarmerCareerTutorialPopup = Page(MenuId::FarmerCareerTutorialPopup);
const Menu::Handle Menu::FarmerCareerLevelUp = Popup(MenuId::FarmerCareerLevelUp);
const Menu::Handle Menu::NoInternetPopup = Popup(MenuId::NoInternetPopup);
const Menu::Handle Menu::Plot5OfferPopup = WithoutButton(MenuId::Plot5OfferPopup);
const Menu::Handle Menu::CouponDiscovery = WithoutButton(MenuId::CouponDiscovery);
const Menu::Handle Menu::CouponActivated = WithoutButton(MenuId::CouponActivated);
const Menu::Handle Menu::ChainOfferPopup = Popup(MenuId::ChainOfferPopup);
const Menu::Handle Menu::GemOfferPopup = Popup(MenuId::GemOfferPopup);
const Menu::Handle Menu::Survey = Popup(MenuId::Survey);
const Menu::Handle Menu::InterstitialAd = WithoutButton(MenuId::InterstitialAd);
const Menu::Handle Menu::NoAdsOfferPopup = Popup(MenuId::NoAdsOfferPopup);
// From here on the menus are of type FarmPopup, so the farm stands still behind them.
const Menu::Handle Menu::androidQuitPopup = FarmPopup(MenuId::androidQuitPopup);
const Menu::Handle Menu::AskForNotificationsPopup = FarmPopup(MenuId::AskForNotificationsPopup);
const Menu::Handle Menu::birdMenu = FarmPopup(MenuId::birdMenu);
const Menu::Handle Menu::birdRewardMenu = FarmPopup(MenuId::birdRewardMenu);
const Menu::Handle Menu::ChooseCropMenu = FarmPopup(MenuId::ChooseCropMenu);
const Menu::Handle Menu::cloudEntryMenu = FarmPopup(MenuId::cloudEntryMenu);
const Menu::Handle Menu::cloudInProgressMenu = FarmPopup(MenuId::cloudInProgressMenu);
const Menu::Handle Menu::dailyLoginMenu = FarmPopup(MenuId::dailyLoginMenu);
const Menu::Handle Menu::generationsMenu = FarmPopup(MenuId::generationsMenu);
const Menu::Handle Menu::playerGoals = FarmPopup(MenuId::playerGoals);
const Menu::Handle Menu::rainAdWatchedPopup = FarmPopup(MenuId::rainAdWatchedPopup);
const Menu::Handle Menu::ReviewMenu = FarmPopup(MenuId::ReviewMenu);
const Menu::Handle Menu::seedHelpMenu = FarmPopup(MenuId::seedHelpMenu);
const Menu::Handle Menu::sunEntryMenu = FarmPopup(MenuId::sunEntryMenu);
const Menu::Handle Menu::sunEventSuccessfull = FarmPopup(MenuId::sunEventSuccessfull);
const Menu::Handle Menu::welcomeBackPopup = FarmPopup(MenuId::welcomeBackPopup);

// Must stay below all definitions, since it copies the list as it is at this point. Statics in one
// source file are initialized from top to bottom. The copied handles still point to the same
// menus.
const std::vector<Menu::Handle> Menu::Menus = WithButtons();

// Searches from the front; no id is listed twice, so the first match is the only one.
// AsMenu(MenuId::Settings) gives the same object as Menu::Settings, while MenuId::Survey works and
// MenuId::EarlyOfferPopup raises the error. The reference points into Menu::Menus, which doesn't
// change after startup. Don't call this while statics of other source files are being initialized,
// as the list may still be empty then.
const Menu::Handle& MenuExt::AsMenu(MenuId id) {
    const auto found =
        std::ranges::find_if(Menu::Menus, [id](const auto& menu) { return menu->MenuId == id; });
    if (found == Menu::Menus.end())
        throw Kiln::KeyError("No button opens the menu " + Kiln::EnumText(id) + ".");
    return *found;
}

} // namespace Quorvel::Tillwick
