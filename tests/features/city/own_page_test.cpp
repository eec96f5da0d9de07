/*
 * Drives the player's own page through its three dialogues: renaming, renaming without enough
 * diamonds, and the sound switches. The constructor puts the page on top of the city, so a new
 * name can be looked for in both places. The tests judge by the words on the screen, the diamonds
 * left and the requests sent.
 */
#include "controls/text_input.h"
#include "features/city/hero_info_panel_win.h"
#include "features/city/open_city.h"
#include "features/player_fixture.h"
#include "shell/sound_manager.h"
#include "ui/notice.h"

namespace zizod {
namespace {

struct OwnPage : PlayerFixture {
    OwnPage() {
        showCity();
        openOwnInfo();
        comeToRest();
    }

    // The dash overwrites the former message first, so a returned "-" means that the name drew no
    // complaint.
    std::string answerTo(const std::string& name) {
        FloatText::redMessage("-");
        const auto input = as<TextInput>(search::first("changeName/lbl_name"));
        input->text(name);
        tapAndWait("btn_ok");
        return FloatText::shownText();
    }
};

TEST_F(OwnPage, ANewNameIsPaidForAndShownEverywhere) {
    tapAndWait("btn_changeName");
    const std::pair<const char*, const char*> refused[] = {
        {"  ", "更改昵称不能为空！"},
        {"abc", "昵称不能少于2个字符或者4个字母"},
        {"官方客服", "更改昵称不能为空！"}, // Emptied as it was typed.
    };
    for (const auto& [name, answer] : refused) EXPECT_EQ(answerTo(name), answer) << name;
    const int diamonds = me().point;
    // The blanks and the moon are stripped without complaint, and the 200 diamonds are taken after
    // the confirmation.
    EXPECT_EQ(answerTo(" 新月🌙 "), "-");
    tapAndWait("button0");
    EXPECT_FALSE(openedWindow<ChangeNamePanel>());
    EXPECT_EQ(me().point, diamonds - 200);
    EXPECT_EQ(wordsIn("heroInfoPanel/lbl_name"), "新月");
    tapAndWait("btnClose");
    EXPECT_EQ(wordsIn("lbl_name"), "新月");
}

TEST_F(OwnPage, WhoIsShortOfDiamondsIsLedToTheShop) {
    // One diamond below the price of 200, so the refusal must come before a request is sent.
    console("set point 199");
    tapAndWait("btn_changeName");
    EXPECT_EQ(answerTo("新月"), "钻石不足，请充值！");
    EXPECT_EQ(timesAsked("/player/changeNickName"), 0);
    EXPECT_FALSE(openedWindow<HeroInfoPanelWin>());
    tapAndWait("btnClose");
    EXPECT_TRUE(openedWindow<HeroInfoPanelWin>());
}

TEST_F(OwnPage, MusicAndEffectsAreSwitchedApart) {
    tapAndWait("btn_system");
    tapOn("btn_open");
    EXPECT_EQ(SoundManager::readVolume("BackGroundVolume"), 0);
    EXPECT_EQ(SoundManager::readVolume("EffectVolume"), 1);
    tapOn("btn_Effectopen");
    tapOn("btn_close");
    EXPECT_EQ(SoundManager::readVolume("BackGroundVolume"), 1);
    EXPECT_EQ(SoundManager::readVolume("EffectVolume"), 0);
    // The volume is set through a static call and could outlast this fixture, so it is put back.
    SoundManager::setEffectVolume(1);
}

} // namespace
} // namespace zizod
