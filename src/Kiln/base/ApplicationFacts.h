#pragma once

#include <cstdint>
#include <functional>
#include <string>

namespace Kiln {

enum class HapticImpact { Medium, Heavy };

// Facts about the game and its device, and functions that the device provides. Current() begins with the
// defaults below, which suit tests. When the game starts, it replaces them with those of the real device.
struct ApplicationFacts {
    static ApplicationFacts& Current();

    // Collects the facts of this device. The caller provides the game's id, version and data folder.
    static ApplicationFacts OfThisDevice(std::string applicationId, std::string version,
                                         std::string dataPath);

    std::string applicationId = "test.application";
    std::string version = "1.0";
    std::string dataPath =
        "/dev/null/no-data-folder-set"; // can't be written, so that no test writes by accident
    std::string assetsPath = "/dev/null/no-assets-folder-set"; // the files that come with the game

    std::string systemLanguage =
        "English"; // English name of the language; "Chinese" for both scripts (see systemLocale)
    std::string systemLocale = "en_US";
    std::string Country() const; // from the locale, such as "US"; "XX" if it has none

    std::string deviceName = "Device";
    std::string deviceModel = "Model";
    std::string operatingSystem = "System";
    std::string deviceId = "device";             // stays the same for all data folders
    std::string installationId = "installation"; // one for each data folder

    // Returns how many seconds the device's clock was set ahead, or 0 if the device can't tell.
    std::function<std::int64_t()> clockAheadSeconds = [] { return 0; };
    // Whether the device's services for the shop, ads and notifications are installed and up to date.
    std::function<bool()> areServicesUpToDate = [] { return true; };
    // Whether a network is up. The internet may still be out of reach.
    std::function<bool()> isNetworkReachable = [] { return true; };
    // Opens a link in the browser, the shop or the app of a social network. Links of other kinds are refused.
    std::function<void(const std::string& link)> openLink = [](const std::string&) {};
    // Whether the app with this package name is installed. startApp returns whether the app has started.
    std::function<bool(const std::string& package)> isAppInstalled = [](const std::string&) { return false; };
    std::function<bool(const std::string& package)> startApp = [](const std::string&) { return false; };
    std::function<void(const std::string& text)> copyToClipboard = [](const std::string&) {};
    bool hasHaptics = false;
    std::function<void(HapticImpact)> playHaptic = [](HapticImpact) {};
};

} // namespace Kiln
