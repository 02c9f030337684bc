#pragma once

#include "Kiln/streams/Property.h"
#include "Tillwick.Game/texts/ILanguageService.h"

namespace Quorvel::Tillwick {

// A language that the test can change.
struct TestLanguage : ILanguageService {
    std::string IsoLanguageCode() const override { return ""; }
    std::string Language() const override { return language; }
    Kiln::Stream<bool> OnLanguageChanged() const override { return changed; }
    const std::vector<std::string>& SupportedLanguages() const override { return none; }
    void SelectLanguage(int) override {}
    void ChangeLanguage() override {}

    void Change(const std::string& to) {
        language = to;
        changed.Publish(true);
    }

    std::string language = "English";
    Kiln::Subject<bool> changed;
    std::vector<std::string> none;
};

} // namespace Quorvel::Tillwick
