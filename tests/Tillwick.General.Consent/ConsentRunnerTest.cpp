#include "Tillwick.General.Consent/ConsentRunner.h"

#include "Kiln/TestEngine.h"
#include "Kiln/base/Files.h"
#include "Kiln/base/Log.h"
#include "Kiln/base/TemporaryFolder.h"
#include "Kiln/container/Container.h"
#include "Tillwick.Analytics/IAppsFlyerAdapter.h"
#include "Tillwick.Analytics/PartnersInstaller.h"
#include "Tillwick.Core/data/QVPlayerPrefs.h"
#include "Tillwick.Core/scene/GameInstantiator.h"
#include "Tillwick.Core/ui/ErrorWindowService.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.General.Consent/ConsentInstaller.h"
#include "Tillwick.General.Consent/cmp/LocalConsentPlatform.h"
#include "Tillwick.General.Consent/cmp/OneTrustWrapper.h"
#include "Tillwick.General.Consent/contracts/IConsentSink.h"
#include "Tillwick.General.Consent/contracts/IGatedPartnerSdk.h"
#include "Tillwick.General.Consent/policy/AdConsentPolicyProvider.h"
#include "Tillwick.General.Consent/sinks/ConsentBootstrapper.h"

#include <filesystem>
#include <set>

namespace Quorvel::Tillwick {

// A phone whose player has accepted the terms.
class ConsentRunnerTest : public Kiln::EngineTest {
protected:
    // A partner that may start only after it knows the consents.
    struct Partner : IConsentSink, IGatedPartnerSdk {
        std::string Name() const override { return "Partner"; }
        ConsentSinkReadiness Readiness() const override { return ConsentSinkReadiness::BeforePartnerInit; }
        void Apply(const AdConsentPolicy&, const ConsentWriteContext& context) override {
            if (isBroken) throw Kiln::Error("It has not listened.");
            reason = context.Reason;
        }
        Kiln::Stream<bool> StartWith(const AdConsentPolicy&) override {
            ++starts;
            return Kiln::Failing<bool>(std::make_exception_ptr(Kiln::Error("It is out of order.")));
        }

        bool isBroken = false;
        ChangeReason reason = ChangeReason::PolicyRepair;
        int starts = 0;
    };

    ConsentRunnerTest() { Kiln::ApplicationFacts::Current().dataPath = folder.Path(); }
    ~ConsentRunnerTest() override { Kiln::ApplicationFacts::Current() = before; }

    // Starts the game on the phone, with only the services for consents.
    void Start(const std::string& locale, ConsentTrouble trouble = ConsentTrouble::None) {
        Kiln::ApplicationFacts::Current().systemLocale = locale;
        game = Kiln::Container::Make();
        game->BindInstance(store);
        game->BindInstance<const GameSettings, IConsentConfig>(settings);
        game->BindInstance<Partner, IConsentSink, IGatedPartnerSdk>(partner);
        game->Bind<QVPlayerPrefs, IPlayerPrefs>();
        game->Bind<GameInstantiator>();
        game->Bind<ErrorWindowService, IErrorWindowService>();
        game->Install<PartnersInstaller>();
        game->Install<ConsentInstaller>();
        game->Get<LocalConsentPlatform>().Trouble = trouble;
        game->Get<ConsentBootstrapper>();
        Check(game->Get<ConsentRunner>().Setup(), 10.1);
        Ask();
    }
    void Ask() { Check(game->Get<ConsentRunner>().CheckConsents(1), 0.1); }

    std::string Allowed() {
        const auto& policy = game->Get<AdConsentPolicyProvider>().Policy().Value();
        std::string text;
        if (policy.AdStorage) text += "ads ";
        if (policy.AdPersonalization) text += "personal ";
        if (policy.AdUserData) text += "data ";
        if (policy.AnalyticsStorage) text += "analytics ";
        if (policy.LimitedDataUse) text += "limited ";
        return text;
    }

    const Kiln::ApplicationFacts before = Kiln::ApplicationFacts::Current();
    const Kiln::TemporaryFolder folder;
    const Kiln::LogSink log;
    const GameSettings settings;
    Kiln::PreferencesStore store{folder.Path() + "/preferences.txt"};
    Partner partner;
    std::shared_ptr<Kiln::Container> game;

private:
    void Check(const Kiln::Task<>& step, double seconds) {
        Play(seconds);
        EXPECT_TRUE(step.IsDone());
    }
};

TEST_F(ConsentRunnerTest, TheLawAndTheConsentsDecideWhatPartnersMayDo) {
    const std::string purposes = R"("IAB2V2_1":true,"IAB2V2_3":true,"IAB2V2_4":true,"IAB2V2_7":true)";
    const std::tuple<const char*, std::string, const char*> cases[] = {
        {"en_US", "", "ads personal data analytics "}, // an empty file, as after a crash
        {"pt_BR", "{}", "ads personal data analytics "},
        {"en_US", "{}", "ads personal data analytics "}, // until the player opts out
        {"en_US", R"({"C0004":false})", "ads personal data analytics limited "},
        {"de_DE", "{" + purposes + R"(,"IAB2V2_8":true,"755":true})", "ads personal data analytics "},
        {"en_GB", "{" + purposes + R"(,"IAB2V2_8":false,"755":false})", "ads "}, // the partner is refused
        {"fr_CH", R"({"IAB2V2_1":false,"IAB2V2_8":true})", "analytics "},
        // Older profiles lack the objection, so refusing the purpose counts as one.
        {"de_DE", R"({"IAB2V2_1":true,"IAB2V2_7":false,"755":true})", "ads "},
        {"de_DE", R"({"IAB2V2_1":true,"IAB2V2_7":false,"IAB2V2_7_LI":true,"755":true})", "ads data "},
    };
    for (const auto& [locale, profile, allowed] : cases) {
        Kiln::WriteFileWhole(IOneTrustSdk::ProfilePath(), profile);
        Start(locale);
        EXPECT_EQ(Allowed(), allowed) << locale << profile;
    }
}

TEST_F(ConsentRunnerTest, KoreansAgreeToTermsOfTheirOwn) {
    for (const auto* term : {"TermsOfUse", "CollectionOfPersonalData", "InternationalTransfer", "Over16"})
        store.SetInt(std::string("Korea_Tos_") + term, 1);
    Kiln::WriteFileWhole(IOneTrustSdk::ProfilePath(), R"({"755":false})");
    Start("ko_KR");
    EXPECT_EQ(Allowed(), "analytics ");
    EXPECT_EQ(partner.reason, ChangeReason::CachedReplay);

    // Korean consent doesn't allow a partner that was refused in Europe.
    game->Get<OneTrustWrapper>().UpdateAdPersonalizationTcfConsent(true,
                                                                   {ChangeReason::PreferenceCenterEdit});
    EXPECT_FALSE(game->Get<IOneTrustSdk>().IsGranted(ConsentScope::Vendor, "755"));
}

TEST_F(ConsentRunnerTest, AnEarlierChoiceHoldsWhenThePlatformFails) {
    Start("de_DE", ConsentTrouble::Silent);
    EXPECT_EQ(Allowed(), "limited "); // the law isn't known

    Kiln::WriteFileWhole(IOneTrustSdk::ProfilePath(), R"({"IAB2V2_1":false,"IAB2V2_8":true})");
    for (const auto trouble : {ConsentTrouble::None, ConsentTrouble::Silent, ConsentTrouble::Damaged}) {
        Start("de_DE", trouble);
        EXPECT_EQ(Allowed(), "analytics ") << Kiln::EnumText(trouble);
    }
    EXPECT_FALSE(std::filesystem::exists(IOneTrustSdk::ProfilePath())); // damaged, so it was set aside
}

TEST_F(ConsentRunnerTest, GatedPartnersStartOnlyAfterTheConsentsAreApplied) {
    partner.isBroken = true;
    Start("en_US");
    EXPECT_EQ(partner.starts, 0);
    partner.isBroken = false;
    Ask();
    Ask();
    EXPECT_EQ(partner.starts, 1);
    EXPECT_EQ(partner.reason, ChangeReason::PreferenceCenterEdit);
    EXPECT_TRUE(log.Has(Kiln::LogLevel::Exception,
                        "[Consents] gated start failed for Partner: Error: It is out of order."));
}

TEST_F(ConsentRunnerTest, ChangesOfConsentNameTheirSource) {
    Start("en_US");
    std::set<std::string> origins;
    const auto following = game->Get<AdConsentPolicyProvider>().Changes().Subscribe(
        [&](const PolicyChange& change) { origins.insert(change.OriginSource); });
    Ask();
    EXPECT_EQ(origins, std::set<std::string>{"OneTrustCmp"});
}

TEST_F(ConsentRunnerTest, AttributionGetsReportsOnlyIfItsOwnSwitchAllows) {
    for (const bool isAllowed : {false, true}) {
        Kiln::WriteFileWhole(IOneTrustSdk::ProfilePath(),
                             fmt::format(R"({{"IAB2V2_1":true,"IAB2V2_7":true,"2":{}}})", isAllowed));
        Start("de_DE");
        auto& attribution = game->Get<IAppsFlyerAdapter>();
        attribution.InitializeSdk("", "");
        attribution.SendEvent("Harvest_Done");
        const auto reports = Kiln::ReadFile(folder.Path() + "/reports.jsonl");
        EXPECT_EQ(reports.find("Harvest_Done") != std::string::npos, isAllowed);
    }
}

TEST_F(ConsentRunnerTest, RefusingAPurposeAlsoObjectsToIt) {
    Kiln::WriteFileWhole(IOneTrustSdk::ProfilePath(),
                         R"({"IAB2V2_1":true,"IAB2V2_7":true,"IAB2V2_7_LI":true})");
    Start("de_DE");
    auto& platform = game->Get<IOneTrustSdk>();
    platform.UpdateConsentValue(ConsentScope::Category, "IAB2V2_7", false, true);
    platform.SaveChanges();
    EXPECT_FALSE(platform.IsGranted(ConsentScope::CategoryInterest, "IAB2V2_7"));
}

TEST_F(ConsentRunnerTest, SavingOneChangeAnswersAllQuestions) {
    Start("en_US");
    Kiln::ApplicationFacts::Current().systemLocale = "de_DE"; // the player has moved
    auto& platform = game->Get<IOneTrustSdk>();
    EXPECT_TRUE(platform.ShouldShowBanner());
    platform.UpdateConsentValue(ConsentScope::Category, "IAB2V2_8", true, true);
    platform.SaveChanges();
    EXPECT_FALSE(platform.ShouldShowBanner());
}

TEST_F(ConsentRunnerTest, AttributionStartsOnlyIfReadyWithin30Seconds) {
    for (const int seconds : {29, 31}) {
        Start("pt_BR");
        Play(seconds);
        auto& attribution = game->Get<IAppsFlyerAdapter>();
        attribution.InitializeSdk("", "");
        EXPECT_EQ(attribution.HasStarted(), seconds < 30);
    }
}

} // namespace Quorvel::Tillwick
