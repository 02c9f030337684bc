#pragma once

#include "Tillwick.Max/IMaxSdkAdapter.h"

#include <map>
#include <set>

namespace Quorvel::Tillwick {

using Calls = std::vector<std::string>;

// An ad network that answers when the test says so.
struct ManualAdNetwork : IMaxSdkAdapter {
    std::string CountryCode() const override { return "DE"; }
    void InitializeSdk(const std::vector<std::string>&) override { calls.push_back("start"); }
    void SetUserId(const std::string& id) override { told["player"] = id; }
    void SetHasUserConsent(bool hasConsent) override { told["consent"] = hasConsent ? "yes" : "no"; }
    void SetDoNotSell(bool doNotSell) override { told["do not sell"] = doNotSell ? "yes" : "no"; }
    void SetExtraParameter(const std::string& key, const std::string& value) override { told[key] = value; }
    void LoadRewardedAd(const std::string& unit) override { calls.push_back("load " + unit); }
    void ShowRewardedAd(const std::string& unit, const std::string& placement) override {
        ready.erase(unit);
        calls.push_back("show " + unit + " for " + placement);
    }
    bool IsRewardedAdReady(const std::string& unit) const override { return ready.contains(unit); }
    void SetRewardedAdExtraParameter(const std::string&, const std::string&, const std::string&) override {}
    void LoadInterstitialAd(const std::string& unit) override { calls.push_back("load " + unit); }
    void ShowInterstitialAd(const std::string& unit, const std::string& placement) override {
        ShowRewardedAd(unit, placement);
    }
    bool IsInterstitialAdReady(const std::string& unit) const override { return ready.contains(unit); }
    void SetInterstitialAdExtraParameter(const std::string&, const std::string&,
                                         const std::string&) override {}
    void ShowMediationDebugger() override {}

    std::set<std::string> ready;
    Calls calls;
    std::map<std::string, std::string> told; // what it knows about the player
};

} // namespace Quorvel::Tillwick
