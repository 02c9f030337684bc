/*
 * Looks a key up in an ordered list of text maps and fills the arguments into the text it finds.
 * Text does the lookup through Find and then the formatting, and PlainText passes that result
 * through ToPlainText. They share the sources and the shaping, which RefreshFrom replaces
 * together, so a switch of language affects the next call but not strings returned earlier.
 */
#include "Tillwick.Game/texts/LocalizationService.h"

#include "Kiln/base/Error.h"
#include "Kiln/base/Text.h"

namespace Quorvel::Tillwick {

namespace {

std::string JoinedTexts(const std::vector<Kiln::FormatValue>& values) {
    std::vector<std::string> texts;
    for (const auto& value : values)
        texts.push_back(value.Text());
    return Kiln::Join(texts, ",");
}

} // namespace

std::string LocalizationService::Text(const std::string& key,
                                      const std::vector<Kiln::FormatValue>& arguments) const {
    // Tested before the lookup, so "none" needs no entry in any source.
    if (key == "none") return "";
    const std::string& text = Find(key, arguments);
    try {
        return Kiln::Format(text, arguments);
    } catch (const Kiln::FormatError&) {
        // Format gets only the text and the arguments, so the key is added here. The first error
        // travels along as the nested cause.
        throw Kiln::FormatError("Error localizing: \"" + text + "\", " + key + " (" + JoinedTexts(arguments) +
                                    ")",
                                std::current_exception());
    }
}

std::string LocalizationService::PlainText(const std::string& key,
                                           const std::vector<Kiln::FormatValue>& arguments) const {
    return ToPlainText(Text(key, arguments));
}

std::string LocalizationService::ToPlainText(const std::string& text) const {
    return _shaping ? _shaping->Unshape(text) : text;
}

void LocalizationService::RefreshFrom(TextSources sources, const IDevanagariShaping* shaping) {
    _sources = std::move(sources);
    _shaping = shaping;
}

const std::string& LocalizationService::Find(const std::string& key,
                                             const std::vector<Kiln::FormatValue>& arguments) const {
    for (const auto& source : _sources)
        if (const auto found = source->find(key); found != source->end()) return found->second;
    throw Kiln::KeyError("Unknown localization key: " + key + " (params: " + JoinedTexts(arguments) + ")");
}

} // namespace Quorvel::Tillwick
