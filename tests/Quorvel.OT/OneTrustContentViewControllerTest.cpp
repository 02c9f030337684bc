/*
 * Drives the consent pages in their web view and checks which consents the platform holds
 * afterwards. Scripts stand in for taps, or call the game directly with the addresses that the
 * pages use as commands. An address names the page it comes from, then a command and its values,
 * separated by bars. Changes are collected while the pages are open and take effect only when they
 * are saved.
 */
#include "Quorvel.OT/OneTrustContentViewController.h"

#include "Quorvel.OT/ConsentWindow.h"
#include "Tillwick.Game/boot/RunningGame.h"

#include <gtest/gtest.h>

#include <filesystem>

namespace Quorvel {

using Tillwick::ConsentScope;

// A phone that moved to Germany after the game's start, so its player was never asked for consents.
class OneTrustContentViewControllerTest : public testing::Test {
protected:
    OneTrustContentViewControllerTest() {
        Kiln::WebView::WaitsForPages = true;
        // Set for every test, because one of them lowers this shared value to 0.
        Kiln::WebView::LongestSilence = 60; // in seconds: the machine may be busy
        // The members are built before this body runs, so the game has already started with its
        // old locale.
        Kiln::ApplicationFacts::Current().systemLocale = "de_DE";
    }
    ~OneTrustContentViewControllerTest() override { Kiln::WebView::WaitsForPages = false; }

    // Looked up anew each time, since the window is gone after closing; the result is then null.
    Kiln::SceneObject* Window() { return game.phone.engine.world.Find("ConsentPages(Clone)"); }
    // Runs a script on the page, in place of taps.
    void Do(const std::string& script) {
        ASSERT_NE(Window(), nullptr);
        Window()->Get<ConsentWindow>()->View().EvaluateScript(script);
        // Gives the page's commands time to reach the game, and the game time to react.
        game.Wait(1);
    }
    // The command is placed in a script between single quotes, so it can't contain one itself.
    void Send(const std::string& command) { Do("Kiln.call('" + command + "')"); }
    bool IsAllowed(ConsentScope scope, const std::string& id) { return platform.IsGranted(scope, id); }

    Tillwick::RunningGame game;
    Tillwick::IOneTrustSdk& platform = game.Get<Tillwick::IOneTrustSdk>();
    OneTrustContentViewController& pages = game.Get<OneTrustContentViewController>();
    int answers = 0;
    int closed = 0;
    const Kiln::Subscription answering = platform.OnConsentValuesChanged.Subscribe([&](bool) { ++answers; });
    const Kiln::Subscription closing = pages.OnClosed.Subscribe([&](bool) { ++closed; });
};

TEST_F(OneTrustContentViewControllerTest, OnlyTheFirstAnswerAndSavedChangesCount) {
    pages.LoadBanner();
    game.Wait(1);
    Do("yes.click(), no.click()"); // on a slow phone, both taps may come in one frame
    // Had the second tap counted as well, there would be two answers, and the category would be
    // refused.
    EXPECT_EQ(answers, 1);
    EXPECT_TRUE(IsAllowed(ConsentScope::Category, "IAB2V2_8"));

    pages.LoadPreferenceCenter();
    game.Wait(1);
    // Switches the category off without saving, then opens the details of another one.
    Do("IAB2V2_8.click(), document.getElementById('about-IAB2V2_7').click()");
    // Closing drops the unsaved change, so the save after reopening still finds the category
    // allowed. This is also the one close that is counted; answers and saves don't raise OnClosed.
    Send("HTTPS://OTSDK/purposedetails|close");
    game.Wait(2);
    EXPECT_EQ(Window(), nullptr);
    pages.LoadPreferenceCenter();
    game.Wait(1);
    Do("save.click()");
    EXPECT_EQ(answers, 2);
    EXPECT_EQ(closed, 1);
    EXPECT_TRUE(IsAllowed(ConsentScope::Category, "IAB2V2_8"));
}

TEST_F(OneTrustContentViewControllerTest, BackStopsAtTheFirstPage) {
    pages.LoadBanner();
    game.Wait(1);
    Do("yes.click()");
    pages.LoadPreferenceCenter(); // while the banner slides out
    game.Wait(3);
    Do("partners.click()");
    // Leads from the partners to the preference center, not to the banner that was open before,
    // and doesn't close the window.
    Do("back.click()");
    ASSERT_NE(Window(), nullptr);
    EXPECT_EQ(closed, 0);
    Do("document.getElementById('close').click()");
    EXPECT_EQ(closed, 1);
}

TEST_F(OneTrustContentViewControllerTest, APageThatFailsWhileClosingShowsNoError) {
    pages.LoadPreferenceCenter();
    game.Wait(1);
    // Doesn't use Do, whose wait of 1 s would let the window finish closing before the page can
    // fail.
    Window()->Get<ConsentWindow>()->View().EvaluateScript("save.click()");
    game.Wait(0.2);
    EXPECT_EQ(answers, 1);
    ASSERT_NE(Window(), nullptr);
    // Any silence now counts as a failure of the page, while the window is still on its way out.
    Kiln::WebView::LongestSilence = 0;
    game.Wait(0.2);
    EXPECT_EQ(game.phone.engine.world.Find("ErrorWindow(Clone)"), nullptr);
}

TEST_F(OneTrustContentViewControllerTest, PagesMayChangeEveryKindOfConsent) {
    pages.LoadPreferenceCenter();
    game.Wait(1);
    // Commands may arrive percent-encoded, with %7C for the bar, in any case of letters, and with
    // 1 for true.
    Send("https://otsdk/PreferenceCenter%7CUpdateConsentValueForCategory%7CIAB2V2_8%7C1");
    // For vendors the value comes before the list of ids; for SDKs it comes after. Vendor 755 is
    // allowed here and refused by the next command, and the later one wins.
    Send("HTTPS://OTSDK/vendorlist|updateconsentvalueforvendors|true|755,2");
    Send("HTTPS://OTSDK/vendordetails|updateconsentvalueforvendor|755|false");
    Send("HTTPS://OTSDK/sdklist|updateconsentvalueforsdks|Facebook,Unknown|true");
    Send("HTTPS://OTSDK/purposedetails|updateconsentvalueforcategoryli|IAB2V2_7|false");
    // Moving to another page keeps the changes collected so far.
    Send("HTTPS://OTSDK/preferencecenter");
    Send("HTTPS://OTSDK/preferencecenter|confirmchoices");
    EXPECT_TRUE(IsAllowed(ConsentScope::Category, "IAB2V2_8"));
    EXPECT_TRUE(IsAllowed(ConsentScope::Vendor, "2"));
    EXPECT_FALSE(IsAllowed(ConsentScope::Vendor, "755"));
    EXPECT_TRUE(IsAllowed(ConsentScope::Category, "IAB2V2_1")); // decides about Facebook
    EXPECT_FALSE(IsAllowed(ConsentScope::CategoryInterest, "IAB2V2_7"));

    pages.LoadPreferenceCenter();
    game.Wait(1);
    Do("none.click()");
    EXPECT_FALSE(IsAllowed(ConsentScope::Category, "IAB2V2_8"));
}

TEST_F(OneTrustContentViewControllerTest, OtherPagesCannotChangeConsents) {
    pages.LoadBanner();
    game.Wait(1);
    Do("young.click()");
    // None of these may work from this page: the first must not change a consent, and the other
    // two must not leave the page.
    for (const std::string command : {"updateconsentvalueforcategory|IAB2V2_8|true", "close", "back"})
        Send("HTTPS://OTSDK/agegate|" + command);
    ASSERT_NE(Window(), nullptr);
    // The page is still open, and has received its data.
    Do("if (page === 'agegate' && ko.dataFor(document.body))"
       "Kiln.call('HTTPS://OTSDK/preferencecenter|confirmchoices')");
    // The script confirms only if the page is still there, so one answer proves that it is.
    // Confirming would also have saved the category if the first command had been accepted.
    EXPECT_EQ(answers, 1);
    EXPECT_FALSE(IsAllowed(ConsentScope::Category, "IAB2V2_8"));
}

} // namespace Quorvel
