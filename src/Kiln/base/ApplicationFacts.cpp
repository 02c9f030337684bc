/*
 * Gathers what the game knows about its device from environment variables, uname, the network
 * interfaces and two small id files. OfThisDevice reads the fixed facts once, but stores the
 * network check, the opening of links and the clipboard as functions, so these do their work at
 * each call. Current() holds the one shared object, which keeps the defaults until somebody
 * assigns to it.
 */
#include "Kiln/base/ApplicationFacts.h"

#include "Kiln/base/Files.h"
#include "Kiln/base/Log.h"
#include "Kiln/base/Random.h"
#include "Kiln/base/Text.h"

#include <SDL.h>
#include <array>
#include <cstdlib>
#include <filesystem>
#include <ifaddrs.h>
#include <net/if.h>
#include <string_view>
#include <sys/utsname.h>
#include <utility>

namespace Kiln {

namespace {

// The locale of the environment without its encoding, such as "de_DE".
std::string SystemLocale() {
    // The order is that of POSIX: LC_ALL overrides LC_MESSAGES, which overrides LANG. An empty
    // variable counts as unset.
    for (const char* variable : {"LC_ALL", "LC_MESSAGES", "LANG"}) {
        const char* value = std::getenv(variable);
        if (!value || !*value) continue;
        const std::string locale = value;
        // "de_DE.UTF-8" becomes "de_DE". "C.UTF-8" becomes "C", which names no language and is
        // therefore replaced below.
        const auto name = locale.substr(0, locale.find_first_of(".@"));
        return name == "C" || name == "POSIX" ? "en_US" : name;
    }
    return "en_US";
}

std::string LanguageOf(const std::string& locale) {
    constexpr std::array<std::pair<std::string_view, std::string_view>, 15> languages = {
        {{"en", "English"},
         {"fr", "French"},
         {"it", "Italian"},
         {"de", "German"},
         {"es", "Spanish"},
         {"ja", "Japanese"},
         {"zh", "Chinese"},
         {"ko", "Korean"},
         {"ru", "Russian"},
         {"pt", "Portuguese"},
         {"tr", "Turkish"},
         {"fi", "Finnish"},
         {"pl", "Polish"},
         {"uk", "Ukrainian"},
         {"hi", "Hindi"}}};
    // "pt_BR" gives "pt" and so "Portuguese". A code outside the table ends as "Unknown".
    const std::string code = Split(locale, '_')[0];
    for (const auto& [known, language] : languages)
        if (known == code) return std::string(language);
    return "Unknown";
}

// An id that is made once and kept in a file.
std::string KeptId(const std::string& path) {
    try {
        // Trim takes off the line break that was written after the id.
        if (std::filesystem::exists(path)) return std::string(Trim(ReadFile(path)));
        const auto id = NewGuid();
        WriteFileWhole(path, id + "\n");
        return id;
    } catch (...) {
        LogError("reading or saving an id of this device", std::current_exception());
        // The game can go on without the file, but this id isn't kept, so the next call makes
        // another one.
        return NewGuid();
    }
}

bool IsNetworkReachable() {
    ifaddrs* first = nullptr;
    if (getifaddrs(&first) != 0) return false;
    bool isReachable = false;
    for (const ifaddrs* address = first; address; address = address->ifa_next) {
        // An interface without an address has a null pointer here. AF_UNSPEC then keeps it from
        // counting.
        const int family = address->ifa_addr ? address->ifa_addr->sa_family : AF_UNSPEC;
        const bool isUp = (address->ifa_flags & IFF_RUNNING) && !(address->ifa_flags & IFF_LOOPBACK);
        isReachable = isReachable || (isUp && (family == AF_INET || family == AF_INET6));
    }
    // getifaddrs leaves the list to its caller. The loop has no early return, so this line is
    // always reached.
    freeifaddrs(first);
    return isReachable;
}

// Opens only known kinds of links: they also come from servers and tables, and an unknown kind could start a
// program on the player's machine.
void OpenLink(const std::string& link) {
    // The start must match exactly, in lower case. A link without a scheme is refused as well.
    const bool isSafe = link.starts_with("https://") || link.starts_with("http://") ||
                        link.starts_with("market://") || link.starts_with("fb://");
    if (!isSafe)
        WriteLog(LogLevel::Warning, "A link of an unknown kind was not opened.");
    else if (SDL_OpenURL(link.c_str()) != 0)
        WriteLog(LogLevel::Warning, std::string("The link couldn't be opened: ") + SDL_GetError());
}

// A failure is only logged; the caller doesn't learn of it.
void CopyToClipboard(const std::string& text) {
    if (SDL_SetClipboardText(text.c_str()) != 0)
        WriteLog(LogLevel::Warning,
                 std::string("The text couldn't be copied to the clipboard: ") + SDL_GetError());
}

} // namespace

ApplicationFacts& ApplicationFacts::Current() {
    // Made at the first call. Callers get a reference, so an assignment through it changes the
    // facts for all of them.
    static ApplicationFacts facts;
    return facts;
}

std::string ApplicationFacts::Country() const {
    // "de_AT" gives "AT". With "de" nothing is found, npos + 1 wraps around to 0 and the whole
    // locale comes back, which the comparison with systemLocale then rejects.
    const std::string country = systemLocale.substr(systemLocale.find_last_of("_-") + 1);
    const bool isCode = country.size() == 2 && country != systemLocale;
    return isCode ? country : "XX";
}

ApplicationFacts ApplicationFacts::OfThisDevice(std::string applicationId, std::string version,
                                                std::string dataPath) {
    // Zeroed first, so the names are empty texts if uname fails.
    utsname system{};
    uname(&system);
    // What isn't set below, such as assetsPath, keeps its default.
    ApplicationFacts facts;
    facts.applicationId = std::move(applicationId);
    facts.version = std::move(version);
    facts.dataPath = std::move(dataPath);
    facts.systemLocale = SystemLocale();
    facts.systemLanguage = LanguageOf(facts.systemLocale);
    facts.deviceName = system.nodename;
    facts.deviceModel = system.machine;
    facts.operatingSystem = std::string(system.sysname) + " " + system.release;
    facts.deviceId = KeptId(SettingsFolder() + "/device-id");
    // Lies inside the data folder, so dataPath has to be set before.
    facts.installationId = KeptId(facts.dataPath + "/installation-id");
    // Stored without being called, so each query looks at the interfaces anew.
    facts.isNetworkReachable = IsNetworkReachable;
    facts.openLink = OpenLink;
    facts.copyToClipboard = CopyToClipboard;
    return facts;
}

} // namespace Kiln
