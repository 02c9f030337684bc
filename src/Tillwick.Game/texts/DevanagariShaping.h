#pragma once

#include "Tillwick.Game/texts/IDevanagariShaping.h"

#include <functional>
#include <map>

namespace Quorvel::Tillwick {

// Replaces the words in its table, but never parts of longer words.
class DevanagariShaping : public IDevanagariShaping {
public:
    static constexpr const char* ConfigName = "devanagari_shaping"; // name of the table

    bool IsLoaded() const override { return _isLoaded; }
    void Load(const TSVTable& rows) override;
    void Clear() override;
    std::string Shape(const std::string& text) const override { return Replace(text, _shaped, false); }
    std::string Unshape(const std::string& text) const override { return Replace(text, _plain, true); }

private:
    using Words = std::map<std::string, std::string, std::less<>>;

    // Whether the character can be part of a word. Ready-made forms use Unicode's private use area, which
    // only counts in shaped text.
    static bool IsWordChar(char32_t character, bool shaped);
    static std::string Replace(const std::string& text, const Words& words, bool shaped);

    bool _isLoaded = false;
    Words _shaped; // by plain word
    Words _plain;  // by shaped word
};

} // namespace Quorvel::Tillwick
