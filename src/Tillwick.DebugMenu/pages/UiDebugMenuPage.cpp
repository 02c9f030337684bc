/*
 * Builds a grid of buttons that bring up the game's menus, overlays and offers, some of them after
 * preparing the state that they show. OnCreated runs the Add functions, which only register
 * callbacks; the services behind a popup are mostly asked when its button is pressed. Many
 * callbacks end in Open, which sets the shared MenuOpen property and checks whether the menu
 * stayed. The commands report through their returned string, where an empty one means success, and
 * DebugShowChainOffer relies on that to decide whether to try its preview.
 */
#include "Tillwick.DebugMenu/pages/UiDebugMenuPage.h"

#include "Kiln/base/EnumText.h"
#include "Kiln/controls/Toggle.h"
#include "Kiln/objects/Class.h"
#include "Tillwick.Core/data/Sequences.h"
#include "Tillwick.Core/ui/IErrorWindowService.h"
#include "Tillwick.DebugMenu/pages/ChainOfferPreviewModel.h"
#include "Tillwick.Game/campaigns/lifecycle/ICampaignLifecycles.h"
#include "Tillwick.Game/campaigns/lifecycle/ILiveCampaigns.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/config/IAppUpdateService.h"
#include "Tillwick.Game/engagement/promotion/XPromoButton.h"
#include "Tillwick.Game/engagement/promotion/XPromoPlugin.h"
#include "Tillwick.Game/engagement/survey/SurveyPresenter.h"
#include "Tillwick.Game/events/ClaimMenu.h"
#include "Tillwick.Game/events/EventCollectionRunner.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/money/Funds.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/farm/plots/PlotManager.h"
#include "Tillwick.Game/offers/bundles/BundleOfferMenu.h"
#include "Tillwick.Game/offers/bundles/OfferManager.h"
#include "Tillwick.Game/offers/chain/ChainOfferIds.h"
#include "Tillwick.Game/offers/coupons/campaigns/CouponOfferConfig.h"
#include "Tillwick.Game/offers/gems/GemOfferConfig.h"
#include "Tillwick.Game/offers/noads/NoAdsOfferConfig.h"
#include "Tillwick.Game/progression/calendar/DailyLoginService.h"
#include "Tillwick.Game/progression/career/PlayerCareerConfigParser.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/shop/DangerousSeedsPopupMgr.h"
#include "Tillwick.Game/shop/PurchaseThanks.h"
#include "Tillwick.Game/shop/gems/GemShopManager.h"
#include "Tillwick.Game/shop/gems/NotEnoughGemsPopup.h"
#include "Tillwick.Game/shop/store/IAPManager.h"
#include "Tillwick.Game/texts/ILocalizationService.h"
#include "Tillwick.Game/ui/UIManager.h"

#include <algorithm>
#include <map>

namespace Quorvel::Tillwick {

static const Kiln::Listed<UiDebugMenuPage> listed;

// The developers' names for these bundles. Players see other names.
static const std::map<std::string, std::string> bundleLabels = {
    {"com.quorvel.brusk.bundleftd1", "Super Sun"},         {"com.quorvel.brusk.bundle2", "Cloud"},
    {"com.quorvel.brusk.bundle3", "Shoebox Ad"},           {"com.quorvel.brusk.bundle.levelup1", "Crop"},
    {"com.quorvel.brusk.bundle.ftdplot1", "Plot 5 Offer"},
};

static constexpr const char* noEventRunners = "No event runners — event windows unavailable.";

void UiDebugMenuPage::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<UiDebugMenuPage>(info).Field("Grid", &UiDebugMenuPage::_grid);
}

void UiDebugMenuPage::OnCreated() {
    // The buttons are added in the order of these calls, so moving a call moves its group.
    AddOffers();
    AddNotices();
    AddPopups();
    AddScreens();
    AddEvents();
    AddCampaigns();
}

// The buttons

void UiDebugMenuPage::AddMenu(const std::string& label, const Menu::Handle& menu) {
    // The handle is captured by value because the callback runs long after the caller's argument
    // may be gone. The string from Open is passed on as the button's answer.
    _grid->AddButton(label, [this, menu] { return Open(menu); });
}

void UiDebugMenuPage::AddOverlay(const std::string& label, const std::string& overlay) {
    // Overlays are switched on directly and do not go through MenuOpen, so this button has no
    // answer to give, unlike those made by AddMenu.
    _grid->AddButton(label, [this, overlay] { _game->UI->Overlay(overlay).SetActive(true); });
}

void UiDebugMenuPage::AddContentPopup(const std::string& label, const Menu::Handle& menu,
                                      const std::string& frameworkId) {
    _grid->AddButton(label, [this, menu, frameworkId] { return OpenContentPopup(menu, frameworkId); });
}

void UiDebugMenuPage::AddOffers() {
    _grid->AddButton("Daily Crop Buy", [this] { return DebugOpenDailyCropBuyMenu(); });
    const auto& texts = Service<ILocalizationService>();
    for (const auto& [id, offer] : Service<OfferManager>().Items) {
        // Bundles without an entry in bundleLabels get their plain title plus the digits at the
        // end of their id, which tells apart offers that share a title: an id ending in "bundle12"
        // adds "12". If the id has no digits at the end, the substring starts at its length and is
        // empty; if it has nothing but digits, npos + 1 wraps to 0 and the whole id is added.
        const auto label = RXExt::GetOr(bundleLabels, id, [&](const std::string&) {
            return "Offer: " + texts.PlainText(offer->LocTitle) +
                   id.substr(id.find_last_not_of("0123456789") + 1);
        });
        // The id is captured rather than the offer, and the manager is asked again at each press,
        // so the button holds no reference into Items. The offer has to be forced before
        // ShowOfferVisual, which opens whatever is on offer.
        _grid->AddButton(label, [this, id] {
            Service<OfferManager>().ForceCreateOffer({id});
            return ShowOfferVisual();
        });
    }
    _grid->AddButton("Recurring (segment)", [this] {
        Service<OfferManager>().DebugForceRecurringOffer();
        return ShowOfferVisual();
    });
    _grid->AddButton("Early Offer", [this] {
        // The bundle is looked up first, so that without one the player's flag stays as it was.
        // Both returns must have the same type for the lambda's deduced result, hence the explicit
        // std::string.
        if (!IAPManager::Items.Find(_game->settings.EarlyOfferBundleId))
            return std::string("The settings name no early offer.");
        // Pressing this button changes the player's data: the offer counts as not yet seen from
        // here on.
        _game->Player.HasSeenEarlyBundleOffer.Set(false);
        return Open(Menu::EarlyOfferPopup);
    });
    _grid->AddButton("Gem Subscription Panel", [this] {
        // The scroll target is set before the menu opens, so that it is already there when the
        // screen appears.
        Service<GemShopManager>().SetScrollTargetToGems();
        return Open(Menu::FarmImprovementsFullscreen);
    });
}

void UiDebugMenuPage::AddNotices() {
    _grid->AddButton("Error Window", [this] {
        Service<IErrorWindowService>().Show(
            std::make_shared<ErrorWindowData>("Error.Title", "Error.Something"));
    });
    _grid->AddButton("App Update", [this] { Service<IAppUpdateService>().ShowForceUpdateDialogPreview(); });
    AddMenu("No Internet", Menu::NoInternetPopup);
    AddMenu("What's New", Menu::WhatsNewPopup);
    AddMenu("Sync Conflict", Menu::SyncPopup);
    AddOverlay("Ad: No Ads Available", "adNotAvailable");
    AddOverlay("Ad: No Internet", "adNoInternet");
    AddOverlay("Ad: Skipped", "adSkipped");
    AddOverlay("Ad: Failed", "adFailed");
    _grid->AddButton("Not Enough Gems", [this] {
        // Asks for 1000 more than the player can spend, so the balance falls short whatever it is:
        // with 250 gems the popup gets 1250.
        NotEnoughGemsPopup::Of(*_game).Open(_game->Funds.SpendableGems().ToInt() + 1000);
    });
    _grid->AddButton("Gems Thanks", [this] {
        auto& thanks = Service<PurchaseThanks>();
        // The picture is shared state of the service, so it is set before the popup opens. The
        // bundle button below uses another popup and leaves the picture alone.
        thanks.Picture.Set({"gem"});
        thanks.OpenThanksPopupMenu();
    });
    _grid->AddButton("Bundle Thanks", [this] { Service<PurchaseThanks>().OpenBundleThanksPopupMenu(); });
}

void UiDebugMenuPage::AddPopups() {
    AddMenu("Welcome Back", Menu::welcomeBackPopup);
    AddMenu("Daily Login Bonus", Menu::dailyLoginMenu);
    _grid->AddButton("Choose Crop", [this] { return OpenCropChoice(); });
    _grid->AddButton("Dangerous Seeds", [this] {
        const GemItem seeds{.rewardType = GemRewardType::claimSeedsWithoutReset};
        DangerousSeedsPopupMgr::Of(*_game).setGemItemToBePurchased(seeds);
    });
    AddMenu("Seed Help", Menu::seedHelpMenu);
    AddMenu("Generations", Menu::generationsMenu);
    AddMenu("Review", Menu::ReviewMenu);
    _grid->AddButton("Survey", [this] { Service<SurveyPresenter>().TryPresent(true); });
    AddMenu("Messages", Menu::AskForNotificationsPopup);
    AddMenu("Rain (Cloud)", Menu::cloudEntryMenu);
    AddMenu("Rain Goes On", Menu::cloudInProgressMenu);
    AddMenu("Rain Ad Watched", Menu::rainAdWatchedPopup);
    AddMenu("Sun", Menu::sunEntryMenu);
    AddMenu("Bird", Menu::birdMenu);
    AddOverlay("Pay Day", "payDayPopup");
    AddOverlay("Pay Day Imminent", "payDayImminentPopup");
    // Adds one button for each app that the plugin lists at this moment; the list is not read
    // again later.
    for (const auto& app : Service<XPromoPlugin>().Apps)
        AddMenu(app.Name, XPromoButton::PopupOf(app));
    AddMenu("Android Quit", Menu::androidQuitPopup);
}

void UiDebugMenuPage::AddScreens() {
    AddMenu("Settings", Menu::Settings);
    AddMenu("Language", Menu::LanguageSelection);
    AddMenu("Player Stats", Menu::PlayerStats);
    AddMenu("Gacha Odds", Menu::GachaOdds);
    AddMenu("Farm Mastery", Menu::FarmMastery);
    AddMenu("Prestige Locked", Menu::PrestigeLockedPopup);
    AddMenu("Map", Menu::MapFullScreen);
    AddMenu("Tech Tree", Menu::TechTreeScreen);
    AddMenu("Workshop Locked", Menu::WorkshopLockedPopup);
    AddMenu("Farmer Career", Menu::FarmerCareerScreen);
    AddMenu("Career Tutorial", Menu::FarmerCareerTutorialPopup);
    AddMenu("Career Level Up", Menu::FarmerCareerLevelUp);
    _grid->AddButton("Career Reward", [this] { return DebugShowCareerReward(); });
    AddMenu("Goals", Menu::playerGoals);
    AddMenu("Shop", Menu::FarmImprovementsFullscreen);
    _grid->AddButton("Upgrades", [this] {
        // Upgrades are reached by switching on a toggle, not by setting MenuOpen. This depends on
        // a descendant of the UI object being named "Plant" and carrying a Toggle, so renaming it
        // in the scene affects this button.
        _game->UI->Object().FindDescendant("Plant")->Get<Kiln::Toggle>()->SetIsOn(true);
    });
}

void UiDebugMenuPage::AddEvents() {
    AddMenu("Events Locked", Menu::EventLockedPopup);
    AddMenu("Event Farm Unlocked", Menu::EventFarmUnlockedPopup);
    // The event menus need a runner as their context, so they cannot be fixed handles as in the
    // two lines above. The runner is looked up at the press, and an event that begins after this
    // page was made can still be shown.
    _grid->AddButton("Event Farm Status",
                     [this] { return OpenEventMenu(MenuId::EventFarmStatusFullScreen); });
    _grid->AddButton("Event Claim Rewards",
                     [this] { return OpenEventMenu(MenuId::ClaimEventRewardsFullScreen); });
    _grid->AddButton("Event Failed Offer",
                     [this] { return OpenEventMenu(MenuId::EventFarmFailedOfferPopup); });
    _grid->AddButton("Event Harvest Locked", [this] { return DebugShowEventHarvestLocked(); });
}

void UiDebugMenuPage::AddCampaigns() {
    // The framework id names the type of campaign, not a single campaign. Which one is live is
    // found out when the button is pressed.
    AddContentPopup("Coupon Discovery", Menu::CouponDiscovery, CouponOfferConfig::FrameworkId);
    AddContentPopup("Coupon Activated", Menu::CouponActivated, CouponOfferConfig::FrameworkId);
    _grid->AddButton("Chain Offer", [this] { return DebugShowChainOffer(); });
    AddContentPopup("Gem Offer", Menu::GemOfferPopup, GemOfferConfig::FrameworkId);
    AddContentPopup("No Ads Offer", Menu::NoAdsOfferPopup, NoAdsOfferConfig::FrameworkId);
}

// The commands

// If the menu has no screen, it is closed at once.
std::string UiDebugMenuPage::Open(const Menu::Handle& menu) {
    _uiState->MenuOpen.Set(menu);
    // Reading the value back works because a menu without a screen is closed while Set is still
    // running. If that reaction came later, this test would report success for it.
    return _uiState->MenuOpen.Value() == menu ? "" : "The menu has no screen.";
}

std::shared_ptr<EventRunner> UiDebugMenuPage::AnyEventRunner() const {
    // Takes the first runner in the list, whichever event it belongs to. Callers must test for
    // null before they build a menu around it.
    const auto& runners = Service<EventCollectionRunner>().EventRunners;
    return runners.empty() ? nullptr : runners.front();
}

std::string UiDebugMenuPage::OpenEventMenu(MenuId id) {
    const auto event = AnyEventRunner();
    // The menu is built only if there is a runner; otherwise the constant text is converted to the
    // returned string.
    return event ? Open(std::make_shared<ClaimMenu>(id, MenuType::FullScreen, event)) : noEventRunners;
}

std::string UiDebugMenuPage::DebugShowEventHarvestLocked() {
    const auto event = AnyEventRunner();
    if (!event) return noEventRunners;
    return Open(std::make_shared<EventRunnerMenu>(MenuId::EventHarvestLockedPopup, MenuType::Popup, event));
}

std::string UiDebugMenuPage::DebugShowCareerReward() {
    const auto& levels = _game->CareerRewardDatas;
    // Levels without rewards would leave the popup with nothing to show, so the first level that
    // has some is taken: if levels 1 and 2 are empty and 3 is not, the popup shows level 3. The
    // menu gets its own copy of that entry and does not point into the list.
    const auto paying =
        std::ranges::find_if(levels, [](const auto& level) { return !level.Rewards.empty(); });
    if (paying == levels.end()) return "No career rewards parsed — career reward popup unavailable.";
    return Open(std::make_shared<SingleItemContextMenu<CareerRewardData>>(
        MenuId::FarmerCareerRewardPopup, MenuType::FullScreen, std::make_shared<CareerRewardData>(*paying)));
}

std::string UiDebugMenuPage::DebugOpenDailyCropBuyMenu() {
    auto& calendar = Service<DailyLoginService>();
    // The location is tested before the calendar, so away from the main farm that reason is given
    // even if the month has no new crop either. BuyNewCropDirectly is reached only when both tests
    // pass.
    if (!_game->IsMainLocation()) return "The calendar's crop is only sold on the main farm.";
    if (!calendar.CanBuyThisMonthsCrop()) return "This month has no new crop.";
    calendar.BuyNewCropDirectly();
    return "";
}

std::string UiDebugMenuPage::OpenCropChoice() {
    // Looks for the first plot that is still locked, since the choice is shown for a plot about to
    // be opened. With none left, the end iterator must not be dereferenced, hence the early
    // return.
    const auto locked =
        std::ranges::find_if(_game->Plots, [](const auto& plot) { return plot->State->Locked.Value(); });
    if (locked == _game->Plots.end()) return "All beds are open.";
    // Until that plot is opened, a second press finds the same one, so the value may not differ
    // from before. SetAndNotify is used here instead of Set.
    _game->Plots.SelectCropForPlot.SetAndNotify(*locked);
    return "";
}

std::string UiDebugMenuPage::ShowOfferVisual() {
    Service<BundleOfferMenu>().OpenOfferMenu();
    // OpenOfferMenu returns nothing that is used here, so the result is judged by MenuOpen: the
    // message appears if no menu is open afterwards.
    return _uiState->MenuOpen.Value() == Menu::None ? "Nothing is on offer." : "";
}

std::string UiDebugMenuPage::OpenContentPopup(const Menu::Handle& menu, const std::string& frameworkId) {
    const auto campaign = Service<ILiveCampaigns>().ObserveLiveCampaignId(frameworkId).Value();
    // Both a live campaign and its prefab for this menu are needed. The empty test comes first, so
    // the lifecycles are not asked about an empty id.
    if (!campaign.empty() && Service<ICampaignLifecycles>().TryGetPopupPrefab(campaign, menu->MenuId))
        return Open(menu);
    // The end of the message tells the two cases apart: "none" means that no campaign is live,
    // while an id means that one is live but gave no prefab for this menu.
    return "no ready campaign for " + frameworkId + " — " + Kiln::EnumText(menu->MenuId) +
           " preview skipped (live campaign: " + (campaign.empty() ? "none" : campaign) + ").";
}

std::string UiDebugMenuPage::DebugShowChainOffer() {
    const auto obstacle = OpenContentPopup(Menu::ChainOfferPopup, ChainOfferIds::FrameworkId);
    // An empty obstacle means that the real popup is open, and || then skips the preview.
    // Otherwise the preview model gets its turn, and the obstacle is reported only if that fails
    // too.
    return obstacle.empty() || ChainOfferPreviewModel::Present(*_instantiator, *_game) ? "" : obstacle;
}

} // namespace Quorvel::Tillwick
