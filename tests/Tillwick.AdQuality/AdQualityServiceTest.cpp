/*
 * Drives the ad quality service with a fake config and a fake partner that writes down its calls,
 * in order, as one text. The test covers calls made before the key is known, a start with a bad
 * id, and later changes.
 */
#include "Tillwick.AdQuality/AdQualityService.h"

#include "Kiln/base/Log.h"

#include <gtest/gtest.h>

namespace Quorvel::Tillwick {

TEST(AdQualityServiceTest, EarlierConsentIsPassedOnAtTheStart) {
    struct : IAdQualityConfig {
        std::string AdQualityAppKey() const override { return key; }
        std::string key;
    } config;
    struct : IIronSourceAdQualityAdapter {
        void Initialize(const std::string& key, const std::string& id) override { told += key + ":" + id; }
        void ChangeUserId(const std::string& id) override { told += " " + id; }
        void SetUserConsent(bool hasConsent) override { told += hasConsent ? " yes" : " no"; }
        std::string told;
    } partner;
    const Kiln::LogSink log;
    AdQualityService service(config, partner);
    service.ApplyConsent(true);
    service.ChangeUserId("early");
    service.Start("me");
    EXPECT_EQ(partner.told, "") << "there is no key yet";

    config.key = "key";
    // The start still goes ahead, but with an empty id, so the text begins with "key:" and then
    // the stored consent. The second start and the 101-character id add nothing.
    service.Start("x"); // too short for an id
    service.Start("me");
    service.ChangeUserId("you");
    service.ChangeUserId(std::string(101, 'x'));
    service.ApplyConsent(false);
    EXPECT_EQ(partner.told, "key: yes you no");
}

} // namespace Quorvel::Tillwick
