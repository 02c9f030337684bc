/*
 * Joins the host from the settings, the locale, the project and the article into help centre
 * addresses.
 */
#include "Tillwick.Game/ui/settings/HelpCenterUrls.h"

#include "Tillwick.Game/texts/LanguageConsts.h"

namespace Quorvel::Tillwick {

HelpCenterUrls::HelpCenterUrls(const Kiln::Settings& settings) {
    const std::string host = settings.Text("HelpCenterHost", "");
    if (!host.empty()) BaseUrl = "https://" + host + "/hc/";
}

std::string HelpCenterUrls::Faq(std::string_view language) const {
    return BaseUrl.empty() ? "" : BaseUrl + LocaleFor(language) + ProjectPath;
}

std::string HelpCenterUrls::PrivacyRequest(std::string_view language) const {
    // Tested here as well, since an empty Faq would otherwise leave the article's path standing
    // alone.
    return BaseUrl.empty() ? "" : Faq(language) + PrivacyRequestArticlePath;
}

std::string HelpCenterUrls::LocaleFor(std::string_view language) {
    // Chinese needs the script in its locale, so both forms are handled before the general
    // language code.
    if (language == LanguageConsts::ChineseSimplified) return "zh-Hans";
    if (language == LanguageConsts::ChineseTraditional) return "zh-Hant";
    return LanguageConsts::IsoLanguageCodeFor(language);
}

} // namespace Quorvel::Tillwick
