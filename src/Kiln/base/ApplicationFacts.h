#pragma once

#include <cstdint>
#include <functional>
#include <string>

namespace Kiln {

enum class Platform { Android, IPhone, Osx, Windows, Linux };
enum class HapticImpact { Medium, Heavy };

// What the game asks about itself and its device, and of the device. There is one set at a time. It begins
// with the plain values below, which suit tests; the start of the game puts those of the real device in their
// place.
struct ApplicationFacts {
    static ApplicationFacts& Current();

    // The device's own answers. The game's name, version and data folder are the caller's to give.
    static ApplicationFacts OfThisDevice(std::string applicationId, std::string version,
                                         std::string dataPath);

    Platform platform = Platform::Android; // what the game was made for, wherever it runs
    std::string applicationId = "test.application";
    std::string version = "1.0";
    std::string dataPath =
        "/dev/null/no-data-folder-set"; // can't be written, so that no test writes by accident
    std::string assetsPath = "/dev/null/no-assets-folder-set"; // the files that come with the game

    std::string systemLanguage =
        "English"; // an English name, "Chinese" where only the locale tells the script
    std::string systemLocale = "en_US";
    std::string Country() const; // of the locale, as in "US"; "XX" where it names none

    std::string deviceName = "Device";
    std::string deviceModel = "Model";
    std::string operatingSystem = "System";
    std::string deviceId = "device";             // stays the same for all data folders
    std::string installationId = "installation"; // one for each data folder

    // By how many seconds somebody has moved the device's clock, where the device can tell.
    std::function<std::int64_t()> clockMovedSeconds = [] { return 0; };
    // Whether the device has what the shop, the ads and the notices need, in a current version.
    std::function<bool()> areServicesUpToDate = [] { return true; };
    // Whether some network is up, through which the internet may be reached.
    std::function<bool()> isNetworkReachable = [] { return true; };
    // Opens a link in the browser, the shop or the app of a social network. Links of other kinds are refused.
    std::function<void(const std::string& link)> openLink = [](const std::string&) {};
    // Whether another app is on the device, by the name of its package. Starting one answers whether it did.
    std::function<bool(const std::string& package)> isAppInstalled = [](const std::string&) { return false; };
    std::function<bool(const std::string& package)> startApp = [](const std::string&) { return false; };
    std::function<void(const std::string& text)> copyToClipboard = [](const std::string&) {};
    bool hasHaptics = false;
    std::function<void(HapticImpact)> playHaptic = [](HapticImpact) {};
};

} // namespace Kiln
