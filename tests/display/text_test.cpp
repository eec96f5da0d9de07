/*
 * Checks the way of a text from markup to pixels. readMarkup turns tags and entities into
 * characters with colours, a paragraph shapes them into glyphs, UITextField breaks, scales and
 * aligns the lines, and the stage draws them from glyph pages or bitmap fonts. The first tests
 * measure without drawing, while those of DrawnText capture the stage and look at the pixels.
 * Widths can be reckoned by hand because a Chinese character is as wide as its font size.
 */
#include "base/text.h"
#include "display/bitmap_font.h"
#include "display/stage_fixture.h"
#include "display/text/glyph_pages.h"
#include "display/text/paragraph.h"
#include "display/ui_text_field.h"

#include <gtest/gtest.h>

#include <set>

namespace zizod {
namespace {

TEST(Markup, TagsVanishAndBrokenOnesStay) {
    // What can't be read as a tag or an entity stays as it was typed, such as a lone <, a tag cut
    // short or a character number that is too large. A closing tag without an opening one
    // vanishes, and \r\n counts as one line break.
    const std::pair<const char*, const char*> cases[] = {
        {"a<br>b<BR/>c\r\nd", "a\nb\nc\nd"},  {"<b>粗</b>&lt;&#65;&amp;", "粗<A&"},
        {"1<2 且 3>2", "1<2 且 3>2"},         {"<font color='#f00", "<font color='#f00"},
        {"</font></font>a & b<>", "a & b<>"}, {"&#99999999;&#", "&#99999999;&#"},
    };
    for (const auto& [markup, shown] : cases) EXPECT_EQ(encodeUtf8(readMarkup(markup).characters), shown);
}

TEST(Markup, ColoursNestInAllTheirSpellings) {
    // The font tag with only a size repeats the colour around it, so that each closing tag takes
    // away one level: d still has 255, e is back at 0xFFCC00 and f has none.
    const auto text = readMarkup("a<font color = '#FFCC00'>b<font color=255>c<font size='9'>d</font></font>e</font>f");
    const std::vector<std::optional<uint32_t>> colours = {{}, 0xFFCC00, 255, 255, 0xFFCC00, {}};
    EXPECT_EQ(text.colours, colours);
}

TEST(TextField, BreaksBetweenWordsAndCharactersButNotBeforePunctuation) {
    // Four characters of 20 would fill the 80, but then the comma would begin the second line. The
    // fourth goes down with it, which leaves 3 * 20 = 60.
    const auto field = make<UITextField>(80, 200, "一二三四，五", TextFormat{.size = 20});
    ASSERT_EQ(field->lines().size(), 2u);
    EXPECT_DOUBLE_EQ(field->lines()[0].width, 60);

    field->text("一二三清0，五");
    EXPECT_DOUBLE_EQ(field->lines()[0].width, 60) << "a phrase's last number stays with its word";

    // Offset 5 is the b: the space stays behind on the first line, so the caret before b stands at
    // the left edge of the second, and a point there leads back to the same offset.
    field->text("card battles");
    EXPECT_EQ(field->caretAt(5).x, 0);
    EXPECT_EQ(field->offsetAt({1, field->lines()[1].y + 1}), 5u);

    field->text("unbreakablyverylongword");
    EXPECT_LE(field->textBounds().width, 80);
}

TEST(TextField, ShowsWhateverPeopleType) {
    // Flags are pairs of characters and joined emoji are several in one glyph, so halves, joiners
    // and noncharacters test the way back from glyphs to text. Offsets count bytes of UTF-8, hence
    // text.size() for a point past the end.
    for (const std::string text : {"我来自🇨🇳中国", "🇨", "a\uFFFF，b\uFFFF", "👩\u200D🚀🏴\U000E0067\U000E007F"}) {
        const auto field = make<UITextField>(60, 200, text, TextFormat{.size = 20});
        EXPECT_GT(field->textBounds().width, 0) << text;
        EXPECT_EQ(field->offsetAt({60, 200}), text.size());
    }
}

TEST(TextField, AFloodOfCharactersOrMarksIsCut) {
    // Counts the glyphs of 100,000 equal characters between two letters. Ordinary ones are cut at
    // the paragraph's limit, but marks and soft hyphens, which would all pile up in one place, are
    // cut far sooner.
    const auto shaped = [](char32_t flood) {
        const Paragraph paragraph(readPlainText("a" + encodeUtf8(std::u32string(100'000, flood)) + "b"), nullptr,
                                  false);
        return paragraph.glyphs().size();
    };
    EXPECT_EQ(shaped(U'一'), Paragraph::MOST_CHARACTERS);
    EXPECT_LE(shaped(U'\u030C'), 31u);
    EXPECT_LE(shaped(U'\u00AD'), 31u);
}

TEST(TextField, ShrinksOrGrowsToItsWords) {
    const auto field = make<UITextField>(100, 24, "一二三四五六七", TextFormat{.size = 20, .align = Side::end});
    // Seven characters need 140 at size 20 but have 100. At 14 they take 98, while 15 would need
    // 105. The text ends at the right edge whatever its size.
    field->autoScale(true);
    EXPECT_EQ(field->lines().size(), 1u);
    EXPECT_NEAR(field->textBounds().width, 98, 2);
    EXPECT_DOUBLE_EQ(field->textBounds().right(), 100);

    // Growing brings back size 20. With the width kept, five characters fit a line, so two lines
    // of 25 make 50; growing both ways gives one line of 7 * 20 = 140.
    field->autoSize(UITextField::down);
    EXPECT_EQ(Point(field->width(), field->height()), Point(100, 50));
    field->autoSize(UITextField::both);
    EXPECT_EQ(Point(field->width(), field->height()), Point(140, 25));
}

TEST(TextField, TheShippedFontStandsInForWhatABitmapFontLacks) {
    const auto sheet = Texture::from({8, 8, std::vector<uint32_t>(64, 0xFFFFFFFF)});
    addBitmapFont("digits", readXml(R"(<font><info size="10"/><common base="8"/>
        <chars><char id="49" x="0" y="0" width="4" height="8" xadvance="5"/></chars>
        <kernings><kerning first="49" second="49" amount="-1"/></kernings></font>)"),
                  sheet);
    addBitmapFont("broken", readXml("<font/>"), sheet);

    // The sheet's font is made for size 10 and shown at 20, so its numbers double: the first 1
    // advances (5 - 1) * 2 = 8 because of the kerning, the second 5 * 2 = 10, and the character
    // the sheet lacks takes 20 from the shipped font.
    EXPECT_DOUBLE_EQ(make<UITextField>(200, 30, "11级", TextFormat{"digits*", 20})->textBounds().width, 8 + 10 + 20);
    EXPECT_DOUBLE_EQ(make<UITextField>(200, 30, "级", TextFormat{"broken*", 20})->textBounds().width, 20);
    removeBitmapFont("digits");
}

using DrawnText = StageFixture;

TEST_F(DrawnText, DrawsLettersRimAndMarkupInTheirColours) {
    const auto field = make<UITextField>(
        200, 80, "国<font color='#00ff00'>国</font>",
        TextFormat{.size = 60, .colour = 0xFF0000, .bold = true, .outline = 4, .outlineColour = 0x0000FF});
    field->isHtmlText(true);
    Stage::get().add(field);
    const Bitmap screen = Stage::get().capture();
    // Letters are 60 wide, so a strip of 56 from the left edge stops before the second letter's
    // rim of 4 begins. The strip at 62 lies within the second letter and the one at 130 past the
    // text, where only the backdrop is left.
    const auto coloursIn = [&](int x) {
        const Bitmap part = screen.cut(x, 0, 56, 80);
        return std::set(part.pixels.begin(), part.pixels.end());
    };
    // Captured pixels hold red in the lowest byte, the reverse of the 0xRRGGBB in which the
    // format's colours are given.
    constexpr uint32_t red = 0xFF0000FF, green = 0xFF00FF00, blue = 0xFFFF0000;
    EXPECT_TRUE(coloursIn(0).contains(red) && coloursIn(0).contains(blue) && !coloursIn(0).contains(green));
    EXPECT_TRUE(coloursIn(62).contains(green) && !coloursIn(62).contains(red));
    EXPECT_EQ(coloursIn(130).size(), 1u);
}

/// Letters of forty pixels, no two alike.
Ref<UITextField> showFlood() {
    std::u32string flood;
    // These are 20,480 different characters, so no glyph can serve twice and drawing all of them
    // would need many pages.
    for (char32_t character = 0x4E00; character < 0x9E00; ++character) flood += character;
    const auto field = make<UITextField>(200, 50, encodeUtf8(flood), TextFormat{.size = 40, .colour = 0xFFFFFF});
    Stage::get().add(field);
    return field;
}

bool hasInk(const Bitmap& part) { return std::set(part.pixels.begin(), part.pixels.end()).size() > 1; }

TEST_F(DrawnText, OfAFloodOfWordsOnlyWhatIsInViewTakesTextures) {
    const auto field = showFlood();
    for (const auto grow : {UITextField::down, UITextField::both}) {
        field->autoSize(grow);
        for (const double share : {0.0, 0.5, 1.0}) {
            // Shares of 0, 0.5 and 1 bring the start, the middle and the end of the field into the
            // view of 200 by 50. At 1 the field's far corner meets the corner of the view.
            field->place(share * (200 - field->width()), share * (50 - field->height()));
            // The pages are shared by all texts and their count goes on, so only the difference
            // tells what this one view has begun.
            const int pagesBefore = GlyphPages::get().pagesBegun();
            EXPECT_TRUE(hasInk(Stage::get().capture().cut(0, 0, 200, 50))) << share;
            EXPECT_LE(GlyphPages::get().pagesBegun() - pagesBefore, 1) << share;
        }
    }
}

TEST_F(DrawnText, WordsThatFitAtNoSizeAreCutAtTheBox) {
    const auto field = showFlood();
    field->autoScale(true);
    field->y(100);
    const Bitmap screen = Stage::get().capture();
    EXPECT_TRUE(hasInk(screen.cut(0, 100, 200, 50)));
    // The field lies from 100 to 150, so the strips above and below it must keep one colour, or
    // words have run out of the box.
    EXPECT_FALSE(hasInk(screen.cut(0, 0, 200, 100)) || hasInk(screen.cut(0, 150, 200, 100)));
}

} // namespace
} // namespace zizod
