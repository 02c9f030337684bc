#pragma once

#include <functional>
#include <string>

namespace Quorvel::Tillwick {
class ILocalizationService;
class IOneTrustSdk;
} // namespace Quorvel::Tillwick

namespace Quorvel {

// The files of the privacy pages. They are copied into the data folder, where a page finds what it has to
// show beside itself: it can read nothing but the scripts that it names.
class ConsentPageFiles {
public:
    explicit ConsentPageFiles(const Tillwick::ILocalizationService& texts) : _texts(texts) {}

    // Writes them all anew, in the player's language.
    void Write(const Tillwick::IOneTrustSdk& platform) const;
    // Such as "file:///home/anna/.local/share/tillwick/ONETRUST/banner.html"
    static std::string AddressOf(const std::string& page);

private:
    using Escaping = std::function<std::string(const std::string& text)>;

    // Answers the name of the file, which is another one each time.
    static std::string WriteData(const std::string& kind, const std::string& data);
    // Puts the game's texts in place of their keys, as in "{{Consent.Title}}".
    std::string FillIn(const std::string& content, const Escaping& escape) const;

    const Tillwick::ILocalizationService& _texts;
};

} // namespace Quorvel
