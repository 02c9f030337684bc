#include "Kiln/canvas/drawing/TextLayout.h"

#include "Kiln/base/Text.h"

#include <algorithm>

namespace Kiln {

namespace {

using Letter = ShapedText::Letter;

constexpr char32_t noBreakSpace = 0xA0; // numbers such as "4.16bb" have only characters below this one

// Korean has spaces, unlike Chinese and Japanese.
bool IsKorean(char32_t character) {
    return (character >= 0xAC00 && character < 0xD7B0) || (character >= 0x3130 && character < 0x3190);
}

bool IsChineseOrJapanese(char32_t character) {
    return character >= 0x2E80 && character < 0xFFE0 && !IsKorean(character);
}

// Whether a line may break between two characters of a language without spaces. No line begins with closing
// punctuation or a small kana, or ends with opening punctuation or the polite "お". A number such as "4.16bb"
// stays with what it counts.
bool MayBreak(char32_t before, char32_t after) {
    constexpr std::u32string_view neverFirst =
        U"、。，．：；！？）」』】〉》〕］｝・…‥ー〜々ぁぃぅぇぉっゃゅょゎァィゥェォッャュョヮヵヶ";
    constexpr std::u32string_view neverLast = U"“（「『【〈《〔［｛お";
    const auto isOne = [](std::u32string_view signs, char32_t sign) {
        return signs.find(sign) != signs.npos;
    };
    const bool isInChineseOrJapanese = IsChineseOrJapanese(after)
                                           ? before > noBreakSpace
                                           : IsChineseOrJapanese(before) && after >= '0' && after <= '9';
    return isInChineseOrJapanese && !isOne(neverFirst, after) && !isOne(neverLast, before);
}

// Whether the space is between a number and the Chinese or Japanese word for what it counts.
bool IsBeforeCounted(const std::vector<Letter>& letters, std::size_t space) {
    return space > 0 && space + 1 < letters.size() && letters[space - 1].character < noBreakSpace &&
           IsChineseOrJapanese(letters[space + 1].character);
}

// Whether a word probably begins at the second character: after a phrase, or where Japanese goes from an
// ending to the next stem. Closing quotes and brackets count as an ending.
bool BeginsWord(char32_t before, char32_t after) {
    constexpr std::u32string_view phraseEnds = U"、。，；：！？・";
    const bool isEnding = (before >= 0x3040 && before < 0x30A0) || before == U'」' || before == U'）';
    const bool isStem = after >= 0x30A0 && after < 0xA000;
    return phraseEnds.find(before) != phraseEnds.npos || (isEnding && isStem);
}

float Advance(const Letter& letter) { return (letter.glyph.advance + letter.gap) * letter.size; }

// Breaks the text into lines that fit the width: at spaces and, in Chinese and Japanese, between characters.
// A word that is too long stays whole.
std::vector<TextLayout::Line> BreakLines(const std::vector<Letter>& letters, float width) {
    std::vector<TextLayout::Line> lines(1);
    float used = 0;
    std::size_t breakAt = 0; // the last place where the line may end
    std::size_t wordAt = 0;  // a better place, where a word begins
    for (std::size_t i = 0; i < letters.size(); ++i) {
        const Letter& letter = letters[i];
        TextLayout::Line& line = lines.back();
        if (letter.character == '\n') {
            line.end = i;
            lines.push_back({i + 1, i + 1});
            used = 0;
            breakAt = i + 1;
            continue;
        }
        if (i > line.begin && MayBreak(letters[i - 1].character, letter.character)) {
            breakAt = i;
            if (used > width / 2 && BeginsWord(letters[i - 1].character, letter.character)) wordAt = i;
        }
        used += Advance(letter);
        line.end = i + 1;
        if (letter.character == ' ' && !IsBeforeCounted(letters, i)) {
            breakAt = wordAt = i + 1; // a space may hang over the edge
        } else if (used > width && breakAt > line.begin) {
            if (wordAt > line.begin) breakAt = wordAt;
            line.end = breakAt;
            lines.push_back({breakAt, i + 1});
            used = 0;
            for (std::size_t j = breakAt; j <= i; ++j)
                used += Advance(letters[j]);
        }
    }
    return lines;
}

void Measure(TextLayout::Line& line, const std::vector<Letter>& letters, const Fonts& fonts,
             float lineHeight) {
    std::size_t end = line.end;
    while (end > line.begin && letters[end - 1].character == ' ')
        --end;
    // An empty line is as high as the letters around it.
    float size = letters[std::min(line.begin, letters.size() - 1)].size;
    for (std::size_t i = line.begin; i < line.end; ++i) {
        if (i < end) line.width += Advance(letters[i]);
        size = std::max(size, letters[i].size);
    }
    if (end > line.begin) line.width -= letters[end - 1].gap * letters[end - 1].size;
    const float natural = (fonts.Ascent() + fonts.Descent()) * size;
    line.height = size * lineHeight;
    line.ascent = fonts.Ascent() * size + (line.height - natural) / 2;
}

// The lines of a text that will be scaled by this factor to fit the room. Their sizes are those before
// scaling.
std::vector<TextLayout::Line> LinesAt(float scale, const ShapedText& text, const Fonts& fonts,
                                      const TextRules& rules, Vector2 room) {
    auto lines = BreakLines(text.letters, rules.wraps ? room.x / scale + 0.01F : 1e9F);
    for (auto& line : lines)
        Measure(line, text.letters, fonts, rules.lineHeight);
    return lines;
}

Vector2 SizeOf(const std::vector<TextLayout::Line>& lines) {
    Vector2 size;
    for (const auto& line : lines)
        size = {std::max(size.x, line.width), size.y + line.height};
    return size;
}

// How many lines end inside a word.
long BrokenWords(const std::vector<TextLayout::Line>& lines, const std::vector<Letter>& letters) {
    return std::count_if(lines.begin() + 1, lines.end(), [&](const TextLayout::Line& line) {
        const char32_t before = letters[line.begin - 1].character;
        return before != ' ' && before != '\n' && !BeginsWord(before, letters[line.begin].character);
    });
}

// Breaks the text into as few lines as possible, and makes them about equally long, so that the last one is
// rarely a single word.
std::vector<TextLayout::Line> EvenLines(float scale, const ShapedText& text, const Fonts& fonts,
                                        const TextRules& rules, Vector2 room) {
    auto lines = LinesAt(scale, text, fonts, rules, room);
    if (!rules.wraps || lines.size() == 1) return lines;
    float tooNarrow = 0, wide = room.x;
    for (int i = 0; i < 6; ++i) {
        const float middle = (tooNarrow + wide) / 2;
        auto narrower = LinesAt(scale, text, fonts, rules, {middle, room.y});
        const bool fits = narrower.size() == lines.size() && SizeOf(narrower).x * scale <= middle + 0.01F &&
                          BrokenWords(narrower, text.letters) <= BrokenWords(lines, text.letters);
        (fits ? wide : tooNarrow) = middle;
        if (fits) lines = std::move(narrower);
    }
    return lines;
}

} // namespace

ShapedText ShapedText::From(Fonts& fonts, const std::string& richText, float size, int weight) {
    constexpr int bolder = 100;
    ShapedText shaped;
    for (const TextSpan& span : ReadRichText(richText)) {
        shaped.visible += span.text;
        const Letter look{.colour = span.colour, .size = span.size.value_or(size)};
        const auto lines = Split(span.text, '\n');
        for (const std::string& line : lines) {
            if (&line != &lines.front()) {
                Letter lineEnd = look;
                lineEnd.character = '\n';
                shaped.letters.push_back(lineEnd);
            }
            for (const Glyph& glyph : fonts.Shape(line, span.isBold ? weight + bolder : weight)) {
                Letter letter = look;
                letter.glyph = glyph;
                std::size_t at = glyph.character;
                letter.character = NextCharacter(line, at);
                shaped.letters.push_back(letter);
            }
        }
    }
    return shaped;
}

TextLayout TextLayout::Of(const ShapedText& text, const Fonts& fonts, const TextRules& rules, Vector2 room) {
    TextLayout layout;
    if (text.letters.empty()) return layout;

    const auto fits = [&](float scale) {
        const Vector2 size = SizeOf(LinesAt(scale, text, fonts, rules, room)) * scale;
        return size.x <= room.x + 0.01F && size.y <= room.y + 0.01F;
    };
    if (rules.smallest < 1 && !fits(1)) {
        float fitting = rules.smallest, tooLarge = 1;
        for (int i = 0; i < 6; ++i) {
            const float middle = (fitting + tooLarge) / 2;
            (fits(middle) ? fitting : tooLarge) = middle;
        }
        layout.scale = fitting;
    }
    layout.lines = EvenLines(layout.scale, text, fonts, rules, room);
    for (Line& line : layout.lines)
        line.width *= layout.scale, line.height *= layout.scale, line.ascent *= layout.scale;
    layout.size = SizeOf(layout.lines);

    const auto share = [](auto align) { return static_cast<float>(align) / 2; };
    float top = (room.y - layout.size.y) * share(rules.place);
    layout.pens.resize(text.letters.size());
    for (const Line& line : layout.lines) {
        float x = (room.x - line.width) * share(rules.align);
        for (std::size_t i = line.begin; i < line.end; ++i) {
            layout.pens[i] = {x, top + line.ascent};
            x += Advance(text.letters[i]) * layout.scale;
        }
        top += line.height;
    }
    return layout;
}

} // namespace Kiln
