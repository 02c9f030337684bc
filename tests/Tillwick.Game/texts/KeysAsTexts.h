/*
 * Answers text lookups without tables or a language, so tests can compare keys and arguments
 * directly.
 */
#pragma once

#include "Tillwick.Game/texts/ILocalizationService.h"

namespace Quorvel::Tillwick {

// Uses the keys themselves as texts, with their arguments.
struct KeysAsTexts : ILocalizationService {
    std::string Text(const std::string& key, const std::vector<Kiln::FormatValue>& arguments) const override {
        // Arguments follow the key, each after a space: key Corn with a and b gives "Corn a b",
        // without arguments just "Corn".
        std::string text = key;
        for (const auto& argument : arguments)
            text += " " + argument.Text();
        return text;
    }
    std::string PlainText(const std::string& key,
                          const std::vector<Kiln::FormatValue>& arguments) const override {
        return Text(key, arguments);
    }
    std::string ToPlainText(const std::string& text) const override { return text; }
};

} // namespace Quorvel::Tillwick
