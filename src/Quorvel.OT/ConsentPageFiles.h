#pragma once

#include <functional>
#include <string>

namespace Quorvel::Tillwick {
class ILocalizationService;
class IOneTrustSdk;
} // namespace Quorvel::Tillwick

namespace Quorvel {

// The files of the privacy pages. They are copied into the data folder, together with the data that they
// show. The data is stored as scripts, because a page can't read other files.
class ConsentPageFiles {
public:
    explicit ConsentPageFiles(const Tillwick::ILocalizationService& texts) : _texts(texts) {}

    // Writes all files again, in the player's language.
    void Write(const Tillwick::IOneTrustSdk& platform) const;
    // Such as "file:///home/anna/.local/share/tillwick/ONETRUST/banner.html"
    static std::string AddressOf(const std::string& page);

private:
    using Escaping = std::function<std::string(const std::string& text)>;

    // Returns the name of the file, which is a new one each time.
    static std::string WriteData(const std::string& kind, const std::string& data);
    // Replaces keys, as in "{{Consent.Title}}", by the game's texts.
    std::string FillIn(const std::string& content, const Escaping& escape) const;

    const Tillwick::ILocalizationService& _texts;
};

} // namespace Quorvel
