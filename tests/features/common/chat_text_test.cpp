/*
 * Tests how a chat line turns bracketed codes into pictures: which codes count in which set, how
 * the pictures wrap, and how typed text is kept apart from markup. The fixture loads the layouts
 * first, then stacks the lines one below the other, so that they can also be looked at in one
 * saved picture. Most checks read the field's children, where the words come first and the faces
 * follow.
 */
#include "display/quad.h"
#include "display/text/markup.h"
#include "features/common/chat_text_field.h"
#include "shell/layers.h"
#include "ui/builder/common_uis.h"
#include "ui/screen_fixture.h"

#include <gmock/gmock.h>

#include <regex>

namespace zizod {
namespace {

struct ChatText : ScreenFixture {
    ChatText() {
        bool loaded = false;
        // The callback writes to a local variable, so the constructor has to stay until the load
        // has finished.
        CommonUIs::load(scope, {"119.ui", "3003.ui"}, [&] { loaded = true; });
        while (!loaded) step();
    }

    Ref<ChatTextField> line(std::string text, FaceSet set = FaceSet::chat) {
        const auto field = make<ChatTextField>(300, TextFormat{.size = 24, .colour = 0xFFFFFF}, set);
        field->text(std::move(text));
        field->place(20, below + 10);
        // Taken after the text is set, since the height depends on how the text wraps; the next
        // line starts 10 below.
        below = field->bounds().bottom();
        Layers::uiLayer()->add(field);
        return field;
    }

    // Joins the ids in child order and skips children that are not faces, so a wrong order fails
    // as well as a wrong choice.
    static std::string facesOf(Ref<ChatTextField> field) {
        std::string ids;
        for (const auto& child : field->children())
            if (const auto face = as<Face>(child)) ids += face->id;
        return ids;
    }

    double below = 0;
};

TEST_F(ChatText, OnlyTheCodesOfItsSetBecomeFaces) {
    // 264, 316 and 500 lie outside the chat set and "[27" is never closed, while the inner
    // brackets of "[[265]]" still make a code.
    EXPECT_EQ(facesOf(line("ab[270]cd[264][316][[265]][315][500][27")), "f270f265f315");
    EXPECT_EQ(facesOf(line("[500][519][520][600][616][617][5000][270][+60]", FaceSet::battle)), "f500f519f600f616");
    const auto field = line("[270]");
    field->text("好[271]");
    EXPECT_EQ(facesOf(field), "f271");
    field->isHtmlText(true);
    EXPECT_EQ(facesOf(field), "");
}

TEST_F(ChatText, AFieldMayHaveCodesAndFacesOfItsOwn) {
    const auto field = line("a<1>b<22>");
    EXPECT_FALSE(field->getUseFace("<1>"));
    std::string codes;
    field->faceRender([&](const std::string& code) {
        codes += code;
        return make<Quad>(30, 20);
    });
    // The pattern is applied to the text already there, so the renderer has to be in place before
    // it.
    field->reg(std::regex("<\\d+>"));
    EXPECT_EQ(codes, "<1><22>");
    // One child holds the words and two hold the codes; without faces the words alone remain.
    EXPECT_EQ(field->count(), 3);
    EXPECT_TRUE(field->getUseFace("<1>"));
    field->useFace(false);
    EXPECT_FALSE(field->getUseFace("<1>"));
    EXPECT_EQ(field->count(), 1);
}

TEST_F(ChatText, TheLayoutsHaveAPictureForEveryCodeAndNoOther) {
    for (int number = 200; number < 700; ++number) {
        const std::string code = FaceUtil::codeOf(number);
        // A width of 0 stands for a missing picture, so this catches both a code without a picture
        // and a picture without a code.
        EXPECT_EQ(make<Face>(code)->width() > 0,
                  FaceUtil::isCode(code, FaceSet::chat) || FaceUtil::isCode(code, FaceSet::battle))
            << code;
    }
}

TEST_F(ChatText, APatternFindsTheCodesOfItsRangeAndOfNoneWithoutOne) {
    // 99 to 101 crosses from two digits to three. The reversed range is empty and leaves a pattern
    // that matches bare brackets but no number.
    const std::regex some(FaceUtil::getDigitalSectionSource(99, 101)), none(FaceUtil::getDigitalSectionSource(2, 1));
    for (const auto& [text, matches] : {std::pair("[99]", true), {"[101]", true}, {"[102]", false}, {"[]", false}})
        EXPECT_EQ(std::regex_match(text, some), matches) << text;
    EXPECT_TRUE(std::regex_match("[]", none));
    EXPECT_FALSE(std::regex_search("[2]", none));
}

TEST_F(ChatText, FacesWrapLikeLettersAndCoverNothing) {
    // Twelve characters of size 24 take about 288 of the 300, which leaves no room for the first
    // face.
    const auto field = line("一二三四五六七八九十百千[270]后面的字[271][272]再来一些字把这一行也填满[273]");
    const Rect first = field->at(1)->bounds();
    EXPECT_LT(first.x, 5) << "it didn't fit the first line";
    EXPECT_GE(first.y, 24);
    // Child 0 is the words, so the faces start at 1, and the comparison with a neighbour at 2.
    for (int i = 1; i < field->count(); ++i) {
        EXPECT_TRUE(field->ownBounds().holds(field->at(i)->bounds())) << i;
        EXPECT_FALSE(i > 1 && field->at(i)->bounds().meets(field->at(i - 1)->bounds())) << i;
    }
    line("好牌[502]再来一局 good game [600]", FaceSet::battle);
    savePicture("chat_text");
}

TEST_F(ChatText, WhatAStrangerTypesIsNoMarkup) {
    const std::string typed = "<br><b>&lt;";
    const auto plain = line(typed), marked = line(""), oneLine = line("a");
    // A <br> that worked would make the line two rows high; the same text read as markup does so
    // below.
    EXPECT_EQ(plain->height(), oneLine->height());
    marked->isHtmlText(true);
    marked->text("<font color='#ff0000'>" + escapeMarkup(typed) + "</font>");
    EXPECT_EQ(marked->textWidth(), plain->textWidth());
    marked->text(typed);
    EXPECT_GT(marked->height(), oneLine->height());
}

} // namespace
} // namespace zizod
