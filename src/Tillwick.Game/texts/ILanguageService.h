#pragma once

#include "Kiln/streams/Stream.h"

#include <string>
#include <vector>

namespace Quorvel::Tillwick {

// Which language the game speaks. Languages have names such as "German"; see LanguageConsts.
class ILanguageService {
public:
    virtual ~ILanguageService() = default;
    virtual std::string IsoLanguageCode() const = 0;
    virtual std::string Language() const = 0;
    // Sends true when the game has switched to another language.
    virtual Kiln::Stream<bool> OnLanguageChanged() const = 0;
    // The languages that there are texts for.
    virtual const std::vector<std::string>& SupportedLanguages() const = 0;
    // Selects one of them by its index. The game only switches to it with ChangeLanguage.
    virtual void SelectLanguage(int index) = 0;
    virtual void ChangeLanguage() = 0;
};

} // namespace Quorvel::Tillwick
