#include "Kiln/canvas/drawing/TextLayout.h"

#include "Kiln/canvas/drawing/GlyphCache.h"
#include "Kiln/canvas/drawing/MemoryDevice.h"

#include <gtest/gtest.h>

using namespace Kiln;

namespace {

Fonts& GameFonts() {
    static Fonts fonts("assets/fonts");
    return fonts;
}

// Lists the spans of a rich text, each with its colour, size and weight.
std::string Describe(const std::string& text) {
    std::string all;
    for (const TextSpan& span : ReadRichText(text)) {
        all += "[" + span.text;
        if (span.colour) all += " r" + std::to_string(static_cast<int>(span.colour->r * 255));
        if (span.size) all += " s" + std::to_string(static_cast<int>(*span.size));
        if (span.isBold) all += " b";
        all += "]";
    }
    return all;
}

} // namespace

TEST(RichTextTest, TagsChangeTheStyleUntilTheyClose) {
    const std::pair<const char*, const char*> cases[] = {
        {"plain", "[plain]"},
        {"a<b>b</b>c", "[a][b b][c]"},
        {"<color=#ff0000>x<size=40>y</size></color>z", "[x r255][y r255 s40][z]"},
        {"<b><color=white>0:10</color></b>", "[0:10 r255 b]"},
        {"a < b, 1<2>3, </b>", "[a < b, 1<2>3, </b>]"},
        {"<color=nothing>x", "[<color=nothing>x]"},
        {"", ""},
    };
    for (const auto& [text, spans] : cases)
        EXPECT_EQ(Describe(text), spans) << text;
}

TEST(TextLayoutTest, EachCharacterComesFromAFontThatHasIt) {
    const auto text = ShapedText::From(GameFonts(), "Aż किसान Я", 40, 700);
    for (const auto& letter : text.letters)
        EXPECT_NE(letter.glyph.index, 0U) << static_cast<unsigned>(letter.character);
    EXPECT_NE(text.letters.front().glyph.face, text.letters.back().glyph.face);
    // Characters that join become one glyph.
    EXPECT_LT(ShapedText::From(GameFonts(), "क्ष", 40, 700).letters.size(), 3U);
}

TEST(FontsTest, NothingShinesThroughOutlinedLetters) {
    for (const Glyph& glyph : GameFonts().Shape("068aegoB%", 700)) {
        const Bitmap letter = GameFonts().Draw(glyph, 36, 6, 0).bitmap;
        const int middle = letter.width / 2;
        int edges = 0;
        for (int y = 1; y < letter.height; ++y)
            edges += (letter.At(middle, y - 1) >> 31) != (letter.At(middle, y) >> 31);
        EXPECT_LE(edges, 2) << glyph.character;
    }
}

TEST(GlyphCacheTest, KeepsLettersBySizeAndOutline) {
    MemoryDevice device;
    Atlas atlas(device);
    GlyphCache letters(GameFonts(), atlas);
    const Glyph glyph = GameFonts().Shape("a", 700).front();
    const auto heightOf = [&](float size, float outline) {
        return letters.Get(glyph, size, outline).part.texels.size.y;
    };
    const float height = heightOf(20, 0);
    EXPECT_GT(heightOf(40, 0), height);
    EXPECT_GT(heightOf(20, 4), height);
}

TEST(TextLayoutTest, ATextWrapsAtSpacesAndShrinksOnlyAsFarAsItMust) {
    const auto text = ShapedText::From(GameFonts(), "one two three four", 40, 700);
    const auto lay = [&](TextRules rules, Vector2 room) {
        return TextLayout::Of(text, GameFonts(), rules, room);
    };
    const auto single = lay({}, {1000, 100});
    ASSERT_EQ(single.lines.size(), 1U);
    EXPECT_NEAR(single.pens.front().x, (1000 - single.size.x) / 2, 0.1);

    const Vector2 narrow{single.size.x * 0.6F, 1000};
    const auto wrapped = lay({.wraps = true}, narrow);
    ASSERT_EQ(wrapped.lines.size(), 2U);
    EXPECT_EQ(text.letters[wrapped.lines[1].begin - 1].character, U' ');
    EXPECT_LE(wrapped.size.x, narrow.x);
    EXPECT_EQ(wrapped.scale, 1);

    const auto shrunk = lay({.smallest = 0.1F}, narrow);
    EXPECT_EQ(shrunk.lines.size(), 1U);
    EXPECT_NEAR(shrunk.scale, 0.6, 0.02);
    EXPECT_LE(shrunk.size.x, narrow.x + 0.01);

    // No word is left alone on the last line, though three would fit on the first.
    const auto wide = lay({.wraps = true}, {single.size.x * 0.8F, 1000});
    ASSERT_EQ(wide.lines.size(), 2U);
    EXPECT_EQ(wide.lines[1].begin, std::string("one two ").size());
}

TEST(TextLayoutTest, NoLineBeginsOrEndsWhereItsLanguageForbidsIt) {
    const auto breaksOf = [](const std::string& words, float width) {
        const auto text = ShapedText::From(GameFonts(), words, 40, 700);
        const auto laid = TextLayout::Of(text, GameFonts(), {.wraps = true}, {width, 1000});
        std::vector<std::u32string> breaks; // the characters before and after each break
        for (std::size_t i = 1; i < laid.lines.size(); ++i) {
            const auto begin = laid.lines[i].begin;
            breaks.push_back({text.letters[begin - 1].character, text.letters[begin].character});
        }
        return breaks;
    };
    for (float width = 120; width < 500; width += 10) {
        for (const auto& each : breaksOf("「ゲーム」を、はじめる！カートに、５2時間の「種」。", width)) {
            EXPECT_EQ(std::u32string_view(U"」、！。ー").find(each[1]), std::u32string_view::npos) << width;
            EXPECT_TRUE(each[0] != U'「' && each[0] != U'2') << width;
        }
        for (const auto& each : breaksOf("農場のコイン4.16bb/個、または4.16bb個", width))
            EXPECT_NE(each[1], U'個') << width;
        for (const auto& each : breaksOf("开垦 6 块地，2\u00A0小时后拖拉机就来", width))
            EXPECT_TRUE(each[1] != U'块' && each[1] != U'小') << width;
        for (const auto& each : breaksOf("지금 바로 시작해요 수확할 시간이에요", width))
            EXPECT_EQ(each[0], U' ') << width;
    }
    EXPECT_EQ(breaksOf("農場で、40分", 170), std::vector<std::u32string>{U"、4"});
    EXPECT_EQ(breaksOf("ニンジン：「植える」をタップしてふやそう", 700),
              std::vector<std::u32string>{U"をタ"});
}

TEST(TextLayoutTest, LinesBecomeEvenWithoutBreakingAWord) {
    const auto text = ShapedText::From(GameFonts(), "広告を出せませんでした。またあとでどうぞ！", 40, 700);
    for (float width = 520; width < 800; width += 20) {
        const auto laid = TextLayout::Of(text, GameFonts(), {.wraps = true}, {width, 1000});
        ASSERT_EQ(laid.lines.size(), 2U) << width;
        EXPECT_EQ(text.letters[laid.lines[1].begin - 1].character, U'。') << width;
    }
}

TEST(TextLayoutTest, LetterSpacingKeepsTheAlignment) {
    auto text = ShapedText::From(GameFonts(), "abc", 40, 700);
    const auto pens = [&](TextAlign align) {
        return TextLayout::Of(text, GameFonts(), {.align = align}, {1000, 100}).pens;
    };
    const auto left = pens(TextAlign::Left), middle = pens(TextAlign::Center);
    for (auto& letter : text.letters)
        letter.gap = 0.1F;
    for (std::size_t i = 0; i < 3; ++i) {
        const auto step = static_cast<float>(i) * 4;
        EXPECT_NEAR(pens(TextAlign::Left)[i].x, left[i].x + step, 0.01);
        EXPECT_NEAR(pens(TextAlign::Center)[i].x, middle[i].x + step - 4, 0.01);
    }
}
