#pragma once

#include "Kiln/base/Settings.h"

#include <string>
#include <string_view>

namespace Quorvel::Tillwick {

// The addresses of the help centre. They depend on the player's language, given by the game's name for it,
// such as "German".
class HelpCenterUrls {
public:
    static constexpr const char* ProjectPath = "/harrowmere";
    static constexpr const char* PrivacyRequestArticlePath =
        "/articles/privacy-and-data-deletion-requests-87";

    // Needs the setting "HelpCenterHost". Without it all addresses are empty.
    explicit HelpCenterUrls(const Kiln::Settings& settings);

    std::string Faq(std::string_view language) const;
    std::string PrivacyRequest(std::string_view language) const;
    static std::string LocaleFor(std::string_view language);

private:
    std::string BaseUrl;
};

} // namespace Quorvel::Tillwick
