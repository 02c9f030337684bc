#include "Tillwick.Game/ui/menus/Menu.h"

#include "Kiln/base/EnumText.h"

#include <algorithm>

namespace Quorvel::Tillwick {

// The menus that buttons open, in the order below.
static std::vector<Menu::Handle>& WithButtons() {
    static std::vector<Menu::Handle> menus;
    return menus;
}

static Menu::Handle MakeWithoutButton(MenuId id, MenuType type) {
    return std::make_shared<const Menu>(id, type);
}

static Menu::Handle Make(MenuId id, MenuType type) {
    return WithButtons().emplace_back(MakeWithoutButton(id, type));
}

const Menu::Handle Menu::None = Make(MenuId::None, MenuType::None);
const Menu::Handle Menu::LegacyHUDManagerPopup = Make(MenuId::LegacyHUDManagerPopup, MenuType::Popup);
const Menu::Handle Menu::EventFarmStatusFullScreen =
    Make(MenuId::EventFarmStatusFullScreen, MenuType::FullScreen);
const Menu::Handle Menu::LanguageSelection = Make(MenuId::LanguageSelection, MenuType::Popup);
const Menu::Handle Menu::PrestigeLockedPopup = Make(MenuId::PrestigeLockedPopup, MenuType::Popup);
const Menu::Handle Menu::EventFarmUnlockedPopup = Make(MenuId::EventFarmUnlockedPopup, MenuType::Popup);
const Menu::Handle Menu::EventFarmFTUEPopup = Make(MenuId::EventFarmFTUEPopup, MenuType::FullScreen);
const Menu::Handle Menu::EventLockedPopup = Make(MenuId::EventLockedPopup, MenuType::Popup);
const Menu::Handle Menu::MapFullScreen = Make(MenuId::MapFullScreen, MenuType::FullScreen);
const Menu::Handle Menu::LoggedOutFromFacebook = Make(MenuId::LoggedOutFromFacebook, MenuType::Popup);
const Menu::Handle Menu::BundleOfferPopup = Make(MenuId::BundleOfferPopup, MenuType::Popup);
const Menu::Handle Menu::SocialPopup = Make(MenuId::SocialPopup, MenuType::FullScreen);
const Menu::Handle Menu::LifetimeLeaderboardPopup =
    Make(MenuId::LifetimeSeedsLeaderboard, MenuType::FullScreen);
const Menu::Handle Menu::EventGoalGompletedOverlay =
    Make(MenuId::EventGoalGompletedOverlay, MenuType::FullScreen);
const Menu::Handle Menu::EventShopMenu = Make(MenuId::EventShopMenu, MenuType::FullScreen);
const Menu::Handle Menu::TurtleDayFarmPopup = Make(MenuId::TurtleDayFarmPopup, MenuType::Popup);
const Menu::Handle Menu::TechTreeScreen = Make(MenuId::TechTreeScreen, MenuType::FullScreen);
const Menu::Handle Menu::TechTreeUpgradePopup = Make(MenuId::TechTreeUpgradePopup, MenuType::Popup);
const Menu::Handle Menu::WorkshopLockedPopup = Make(MenuId::WorkshopLockedPopup, MenuType::Popup);
const Menu::Handle Menu::NewEventAvailablePopup = Make(MenuId::NewEventAvailablePopup, MenuType::Popup);
const Menu::Handle Menu::WhatsNewPopup = Make(MenuId::WhatsNewPopup, MenuType::Popup);
const Menu::Handle Menu::FarmImprovementsFullscreen =
    Make(MenuId::FarmImprovementsFullscreen, MenuType::FullScreen);
const Menu::Handle Menu::GachaOdds = Make(MenuId::GachaOdds, MenuType::FullScreen);
const Menu::Handle Menu::SyncPopup = Make(MenuId::SyncPopup, MenuType::Popup);
const Menu::Handle Menu::PlayerStats = Make(MenuId::PlayerStats, MenuType::FullScreen);
const Menu::Handle Menu::Settings = Make(MenuId::Settings, MenuType::FullScreen);
const Menu::Handle Menu::EarlyOfferPopup = MakeWithoutButton(MenuId::EarlyOfferPopup, MenuType::Popup);
const Menu::Handle Menu::FarmerCareerScreen = Make(MenuId::FarmerCareerScreen, MenuType::FullScreen);
const Menu::Handle Menu::FarmMastery = Make(MenuId::FarmMastery, MenuType::Popup);
const Menu::Handle Menu::FarmerCareerTutorialPopup =
    Make(MenuId::FarmerCareerTutorialPopup, MenuType::FullScreen);
const Menu::Handle Menu::FarmerCareerLevelUp = Make(MenuId::FarmerCareerLevelUp, MenuType::Popup);
const Menu::Handle Menu::NoInternetPopup = Make(MenuId::NoInternetPopup, MenuType::Popup);
const Menu::Handle Menu::Plot5OfferPopup = MakeWithoutButton(MenuId::Plot5OfferPopup, MenuType::Popup);
const Menu::Handle Menu::CouponDiscovery = MakeWithoutButton(MenuId::CouponDiscovery, MenuType::Popup);
const Menu::Handle Menu::CouponActivated = MakeWithoutButton(MenuId::CouponActivated, MenuType::Popup);
const Menu::Handle Menu::ChainOfferPopup = Make(MenuId::ChainOfferPopup, MenuType::Popup);
const Menu::Handle Menu::GemOfferPopup = Make(MenuId::GemOfferPopup, MenuType::Popup);
const Menu::Handle Menu::Survey = Make(MenuId::Survey, MenuType::Popup);
const Menu::Handle Menu::InterstitialAd = MakeWithoutButton(MenuId::InterstitialAd, MenuType::Popup);
const Menu::Handle Menu::NoAdsOfferPopup = Make(MenuId::NoAdsOfferPopup, MenuType::Popup);
const Menu::Handle Menu::androidQuitPopup = Make(MenuId::androidQuitPopup, MenuType::FarmPopup);
const Menu::Handle Menu::AskForNotificationsPopup =
    Make(MenuId::AskForNotificationsPopup, MenuType::FarmPopup);
const Menu::Handle Menu::birdMenu = Make(MenuId::birdMenu, MenuType::FarmPopup);
const Menu::Handle Menu::birdRewardMenu = Make(MenuId::birdRewardMenu, MenuType::FarmPopup);
const Menu::Handle Menu::ChooseCropMenu = Make(MenuId::ChooseCropMenu, MenuType::FarmPopup);
const Menu::Handle Menu::cloudEntryMenu = Make(MenuId::cloudEntryMenu, MenuType::FarmPopup);
const Menu::Handle Menu::cloudInProgressMenu = Make(MenuId::cloudInProgressMenu, MenuType::FarmPopup);
const Menu::Handle Menu::dailyLoginMenu = Make(MenuId::dailyLoginMenu, MenuType::FarmPopup);
const Menu::Handle Menu::generationsMenu = Make(MenuId::generationsMenu, MenuType::FarmPopup);
const Menu::Handle Menu::playerGoals = Make(MenuId::playerGoals, MenuType::FarmPopup);
const Menu::Handle Menu::rainAdWatchedPopup = Make(MenuId::rainAdWatchedPopup, MenuType::FarmPopup);
const Menu::Handle Menu::ReviewMenu = Make(MenuId::ReviewMenu, MenuType::FarmPopup);
const Menu::Handle Menu::seedHelpMenu = Make(MenuId::seedHelpMenu, MenuType::FarmPopup);
const Menu::Handle Menu::sunEntryMenu = Make(MenuId::sunEntryMenu, MenuType::FarmPopup);
const Menu::Handle Menu::sunEventSuccessfull = Make(MenuId::sunEventSuccessfull, MenuType::FarmPopup);
const Menu::Handle Menu::welcomeBackPopup = Make(MenuId::welcomeBackPopup, MenuType::FarmPopup);

const std::vector<Menu::Handle> Menu::Menus = WithButtons();

const Menu::Handle& MenuExt::AsMenu(MenuId id) {
    const auto found =
        std::ranges::find_if(Menu::Menus, [id](const auto& menu) { return menu->MenuId == id; });
    if (found == Menu::Menus.end())
        throw Kiln::KeyError("No button opens the menu " + Kiln::EnumText(id) + ".");
    return *found;
}

} // namespace Quorvel::Tillwick
