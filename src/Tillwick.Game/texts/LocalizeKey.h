/*
 * Gives text keys named constants and collects the same keys in one list. Each constant is
 * initialized through Listed, which appends the key to the vector inside List and returns a copy
 * for the constant, so a new constant enters the list without a second edit. Keys hands out that
 * vector for reading. The constants are inline, so the program has one of each, and adds its key
 * once, however many files include the header. They hold keys, not texts: a localization service
 * has to turn them into texts.
 */
#pragma once

#include <string>
#include <vector>

namespace Quorvel::Tillwick {

// Constants for keys of texts, and a list of them. Code may also write a key directly: a test finds all that
// are missing in the table "texts".
class LocalizeKey {
    // The vector is a local static, so it is created by the first call, in time for the first
    // constant that appends to it. Callers get a reference that can be changed, which Listed
    // needs; Keys passes the same vector on as const.
    static std::vector<std::string>& List() {
        static std::vector<std::string> keys;
        return keys;
    }
    // Appending returns a reference to the new element, and returning by value copies it. The copy
    // matters: a later append may move the vector's elements, and a reference to an earlier one
    // would then dangle. Duplicates are not filtered, so a key given to two constants would stand
    // in the list twice.
    static std::string Listed(const char* key) { return List().emplace_back(key); }

public:
    // All keys below, in that order.
    static const std::vector<std::string>& Keys() { return List(); }

    // The constants are initialized in the order of their declarations, so moving a line also
    // moves its key in Keys. This happens at run time, before ordinary code uses them; a static
    // object defined in a file below the include of this header is initialized after them and can
    // use them too.
    inline static const std::string BoosterPlotProfitTitle = Listed("CODE.Booster.Plot.Profit.Title");
    inline static const std::string BoosterPlotAddToStackTitle = Listed("CODE.Booster.Plot.AddToStack.Title");
    inline static const std::string BoosterPlotUnlockAutomatorTitle =
        Listed("CODE.Booster.Plot.UnlockAutomator.Title");
    inline static const std::string BoosterPlotCutPriceTitle = Listed("CODE.Booster.Plot.CutPrice.Title");
    inline static const std::string BoosterPlotCutTimeTitle = Listed("CODE.Booster.Plot.CutTime.Title");
    // A booster's title and text are two unrelated entries to the lookup, although only the last
    // part of the key differs. If the middle part is renamed in the table, both constants need the
    // change.
    inline static const std::string BoosterPlotProfitText = Listed("CODE.Booster.Plot.Profit.Text");
    inline static const std::string BoosterPlotAddToStackText = Listed("CODE.Booster.Plot.AddToStack.Text");
    inline static const std::string BoosterPlotUnlockAutomatorText =
        Listed("CODE.Booster.Plot.UnlockAutomator.Text");
    inline static const std::string BoosterPlotCutPriceText = Listed("CODE.Booster.Plot.CutPrice.Text");
    inline static const std::string BoosterPlotCutTimeText = Listed("CODE.Booster.Plot.CutTime.Text");
    // The global boosters have keys of their own, even where a plot booster has the same middle
    // part, as with "Profit". A change to one text leaves the other as it is.
    inline static const std::string BoosterGlobalProfitTitle = Listed("CODE.Booster.Global.Profit.Title");
    inline static const std::string BoosterGlobalCutTimeTitle = Listed("CODE.Booster.Global.CutTime.Title");
    inline static const std::string BoosterGlobalSeedBoostTitle =
        Listed("CODE.Booster.Global.SeedBoost.Title");
    inline static const std::string BoosterGlobalProfitText = Listed("CODE.Booster.Global.Profit.Text");
    inline static const std::string BoosterGlobalCutTimeText = Listed("CODE.Booster.Global.CutTime.Text");
    inline static const std::string BoosterGlobalSeedBoostText = Listed("CODE.Booster.Global.SeedBoost.Text");
    // The name leaves out the final "Text" of the key, as do the names after it, so search for the
    // string rather than the name when looking for the table's entry.
    inline static const std::string BoosterBannerGoldBought = Listed("CODE.Booster.Banner.GoldBought.Text");
    inline static const std::string BoosterBannerSeedBought = Listed("CODE.Booster.Banner.SeedBought.Text");
    inline static const std::string FacebookAddedFarmer = Listed("CODE.Facebook.AddedFarmerForPlot.Text");
    inline static const std::string FacebookLoginFailed = Listed("CODE.Facebook.LoginFailed.Text");
    inline static const std::string FacebookLoggedIn = Listed("CODE.Facebook.LoggedIn.Text");
    inline static const std::string FacebookLoggedOut = Listed("CODE.Facebook.LoggedOut.Text");
    inline static const std::string FacebookSelectFarmers = Listed("CODE.Facebook.SelectFarmersForPlot.Text");
    // The name says "Buy" where the key says "Price". Only the string decides which text appears.
    inline static const std::string IAPItemBuy = Listed("CODE.IapItem.Price.Text");
    inline static const std::string IAPItemAmountOfGems = Listed("CODE.IapItem.AmountOfGems.Text");
    inline static const std::string MilestoneLevelUpProfit = Listed("CODE.Milestones.Profit.Text");
    // The key has "Cuttime" where the booster keys have "CutTime". Keys are compared letter by
    // letter, including case, so the spellings cannot be swapped.
    inline static const std::string MilestoneLevelUpCuttime = Listed("CODE.Milestones.Cuttime.Text");
    // This and the next are two whole keys, not one text with an argument, so the calling code has
    // to choose between them.
    inline static const std::string WelcomeBackButtonAdAvailable =
        Listed("CODE.WelcomeBack.AdAvailable.Button.Text");
    inline static const std::string WelcomeBackButtonNoAdAvailable =
        Listed("CODE.WelcomeBack.NoAdAvailable.Button.Text");
    inline static const std::string HarvestNewHarvestText = Listed("CODE.Harvest.NewHarvest.Text");
    // Keys need no common prefix, and dots mean nothing to the lookup. An event at the location
    // "Beach" can still replace this text, through the entry
    // "EventLocation.Beach.brusk.purchaseWarningText01".
    inline static const std::string purchaseWarningText01 = Listed("brusk.purchaseWarningText01");
    inline static const std::string purchaseWarningText02 = Listed("brusk.purchaseWarningText02");
    inline static const std::string tutorialgoal01 = Listed("tutorial.goal.01");
    inline static const std::string tutorialgoal02 = Listed("tutorial.goal.02");
    inline static const std::string tutorialgoal03 = Listed("tutorial.goal.03");
    // The digits are plain characters here: "032" is a separate entry from "03", and its place in
    // the list comes from this line alone.
    inline static const std::string tutorialgoal032 = Listed("tutorial.goal.032");
    // The key ends in "_new" although the name does not. Further down, tutorialgoal08 and
    // tutorialgoal08_new are two different keys, so check the string before using one of these.
    inline static const std::string tutorialgoal04 = Listed("tutorial.goal.04_new");
    inline static const std::string tutorialgoal05 = Listed("tutorial.goal.05_new");
    inline static const std::string tutorialgoal05new1 = Listed("tutorial.goal.05_new1");
    // This key has a word where its neighbours have a number, so the goals' keys cannot be built
    // by counting.
    inline static const std::string tutorialgoal06 = Listed("tutorial.goal.marketplot");
    inline static const std::string tutorialgoal07 = Listed("tutorial.goal.07");
    inline static const std::string tutorialgoal08 = Listed("tutorial.goal.08");
    inline static const std::string tutorialgoal08_new = Listed("tutorial.goal.08_new");
    inline static const std::string tutorialgoal10_new = Listed("tutorial.goal.10_new");
    inline static const std::string plantMenuHelperText = Listed("PlantMenu.helper.text");
    inline static const std::string friendFarmerAdded = Listed("Main.notification.friendFarmerAdded.Text");
    inline static const std::string gemsBought = Listed("Main.notification.gemsBought");
    inline static const std::string checkConnection = Listed("Main.notification.checkConnection");
    // The key is that of friendFarmerAdded with ".Failed" put before ".Text". There is no fallback
    // from one to the other: if this entry is missing, the lookup raises an error.
    inline static const std::string addingFriendFarmerFailed =
        Listed("Main.notification.friendFarmerAdded.Failed.Text");
    inline static const std::string forceUpdateBody = Listed("ForceUpdate.Body");
    inline static const std::string forceUpdateButton = Listed("ForceUpdate.Button");
    inline static const std::string forceUpdateTitle = Listed("ForceUpdate.Title");
    inline static const std::string DiskFullTitle = Listed("DiskFull.Title");
    inline static const std::string DiskFullBody = Listed("DiskFull.Body");
    inline static const std::string DiskFullButton = Listed("DiskFull.Button");
    inline static const std::string QuitBody = Listed("Quit.Body");
    inline static const std::string PrivacyPolicyTitle = Listed("System.PrivacyPolicy.Title");
    inline static const std::string PrivacyPolicyNotice = Listed("System.PrivacyPolicy.Notice");
    inline static const std::string PrivacyPolicyAgree = Listed("System.PrivacyPolicy.Agree");
    inline static const std::string PrivacyPolicyTermsOfService =
        Listed("System.PrivacyPolicy.TermsOfService");
    inline static const std::string ShoeboxFoundText = Listed("CODE.ShoeboxFound.Text");
    // These three keys end in a small ".text", unlike most "CODE." keys above; ".Text" would ask
    // for a different entry.
    inline static const std::string CropNameLevelUp = Listed("CODE.FarmMastery.CropNameLevelUp.text");
    inline static const std::string CropNameDiscovered = Listed("CODE.FarmMastery.CropNameDiscovered.text");
    inline static const std::string CropNameFound = Listed("CODE.FarmMastery.CropNameFound.text");
    // Name and key have no word in common, so only this line links them. Renaming the constant
    // does not affect the lookup, but changing the string does.
    inline static const std::string GemShoeboxBuy = Listed("brusk.purchaseThankYou07");
    // The whole string is one key, however much it resembles a path, and the repeated "eventTimer"
    // at its end belongs to it.
    inline static const std::string RudolfTimer =
        Listed("Main.harvestMenuEntry.contentPanel.popupTable.watchToStartButton.eventTimer.eventTimer");
    inline static const std::string ApprequestTitleFromGifting = Listed("mailbox.AppRequest.Title");
    inline static const std::string ApprequestMessageFromGifting = Listed("mailbox.AppRequest.Message");
    inline static const std::string GiftAddToGems = Listed("mailbox.Gift.addToGems");
    inline static const std::string GiftAddToTime = Listed("mailbox.Gift.addToTime");
    inline static const std::string GiftMultiplySeeds = Listed("mailbox.Gift.multiplySeeds");
    inline static const std::string GiftAddToShoeboxes = Listed("mailbox.Gift.addToShoeboxes");
    inline static const std::string GiftMultiplyCoins = Listed("mailbox.Gift.multiplyCoins");
    // The reward keys are separate from the gift keys with the same ending, such as
    // "mailbox.Gift.multiplySeeds". For time the endings differ as well: "addToHours" here,
    // "addToTime" for the gift.
    inline static const std::string RewardSeedsReceived = Listed("dailylogin.Reward.multiplySeeds");
    inline static const std::string RewardShoeboxesReceived = Listed("dailylogin.Reward.addToShoeboxes");
    inline static const std::string RewardCoinsReceived = Listed("dailylogin.Reward.multiplyCoins");
    inline static const std::string RewardTimeSkip = Listed("dailylogin.Reward.addToHours");
    inline static const std::string GiftTitle = Listed("mailbox.Gift.Title");
    inline static const std::string GiftMessage = Listed("mailbox.Gift.Message");
    // The prefix is "mail." here, not the "mailbox." of the lines around it.
    inline static const std::string GiftError = Listed("mail.giftingError");
    inline static const std::string GiftsSent = Listed("mailbox.ListItem.SentAFreeGift");
    inline static const std::string OfferAddToTimeText = Listed("brusk.bundle.addToTime.Text");
    // One hour, one day and several days each have a key. Text does not choose a form by count, so
    // the calling code must pick the constant.
    inline static const std::string AddToTimeOneHourText = Listed("addToTimeOneHour.Text");
    inline static const std::string AddToTimeOneDayText = Listed("addToTimeOneDay.Text");
    inline static const std::string AddToTimeDaysText = Listed("addToTimeDays.Text");
    inline static const std::string OfferAddToTimeMainOfferText =
        Listed("brusk.bundle.consumable.addtohours.text");
    inline static const std::string OfferDailyGemsText = Listed("offer.reward.dailyGems");
    inline static const std::string OfferRejectTitle = Listed("offer.reject.title");
    inline static const std::string OfferRejectBody = Listed("offer.reject.body");
    inline static const std::string OfferRejectBack = Listed("offer.reject.back");
    inline static const std::string OfferRejectYes = Listed("offer.reject.yes");
    inline static const std::string ChainOfferAdLoading = Listed("BirdAd.adLoading");
    inline static const std::string PlantButtonPlant = Listed("PlantMenu.button.plant");
    inline static const std::string PlantButtonExit = Listed("PlantMenu.button.exit");
    inline static const std::string TimeSkipText = Listed("TimeSkip.Text");
    inline static const std::string TimeSkipHarvestReminder = Listed("TimeSkip.HarvestReminder");
    inline static const std::string ErrorTitle = Listed("Error.Title");
    inline static const std::string ErrorSomething = Listed("Error.Something");
    inline static const std::string CouponDiscoveryTitle = Listed("CODE.Coupon.Discovery.Title");
    inline static const std::string CouponDiscoveryName = Listed("CODE.Coupon.Discovery.Name");
    inline static const std::string CouponDiscoveryDescription = Listed("CODE.Coupon.Discovery.Description");
    inline static const std::string CouponDiscoveryButton = Listed("CODE.Coupon.Discovery.Button");
    inline static const std::string CouponActivatedTitle = Listed("CODE.Coupon.Activated.Title");
    inline static const std::string CouponActivatedSubtitle = Listed("CODE.Coupon.Activated.Subtitle");
    inline static const std::string CouponActivatedMoreGems = Listed("CODE.Coupon.Activated.MoreGems");
    inline static const std::string CouponActivatedInGemShop = Listed("CODE.Coupon.Activated.InGemShop");
    inline static const std::string CouponActivatedButton = Listed("CODE.Coupon.Activated.Button");
    inline static const std::string CouponCardBadge = Listed("CODE.Coupon.Card.Badge");
    inline static const std::string GemOfferTitle = Listed("GemOffer.Title");
    inline static const std::string GemOfferDescription = Listed("GemOffer.Description");
    // The numbered packages have no dot before the number, while the lifetime key has one after
    // "package".
    inline static const std::string NoAdsPackage1 = Listed("noAds.package1");
    inline static const std::string NoAdsPackage2 = Listed("noAds.package2");
    inline static const std::string NoAdsPackageLifetime = Listed("noAds.package.lifetime");
    inline static const std::string NoAdsBanner = Listed("noAds.banner");
    // "noAds.banner" is the beginning of this key, but the lookup matches whole keys, so the two
    // stay apart.
    inline static const std::string NoAdsBannerGems = Listed("noAds.banner.gems");
};

} // namespace Quorvel::Tillwick
