/*
 * Builds help center links from a host in the settings and the player's language. Without a host,
 * BaseUrl stays empty and both links are empty strings, which callers must expect.
 */
#include "Tillwick.Game/boot/HelpCenterUrls.h"

namespace Quorvel::Tillwick {

HelpCenterUrls::HelpCenterUrls(const Kiln::Settings& settings) {
    const std::string host = settings.Text("HelpCenterHost", "");
    if (!host.empty()) BaseUrl = "https://" + host + "/hc/";
}

std::string HelpCenterUrls::Faq(std::string_view language) const {
    return BaseUrl.empty() ? "" : BaseUrl + LocaleFor(language) + ProjectPath;
}

std::string HelpCenterUrls::PrivacyRequest(std::string_view language) const {
    // Checked here as well, because an empty Faq would otherwise leave a bare article path.
    return BaseUrl.empty() ? "" : Faq(language) + PrivacyRequestArticlePath;
}

std::string HelpCenterUrls::LocaleFor(std::string_view language) {
    static constexpr std::pair<std::string_view, const char*> locales[] = {
        {"English", "en"},
        {"German", "de"},
        {"French", "fr"},
        {"Italian", "it"},
        {"Spanish", "es"},
        {"Portuguese", "pt"},
        {"Japanese", "ja"},
        {"Korean", "ko"},
        {"ChineseSimplified", "zh-Hans"},
        {"ChineseTraditional", "zh-Hant"},
        {"Russian", "ru"},
        {"Ukrainian", "uk"},
        {"Turkish", "tr"},
        {"Polish", "pl"},
        {"Finnish", "fi"},
        {"Hindi", "hi"},
    };
    // Names must match exactly, including case. "German" gives "de"; a name that isn't listed
    // gives DefaultLocale.
    for (const auto& [name, locale] : locales)
        if (name == language) return locale;
    return DefaultLocale;
}

} // namespace Quorvel::Tillwick
