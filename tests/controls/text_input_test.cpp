/*
 * Sends taps, keys and drags to one text field and compares its stored text, its displayed words
 * and the events heard. The fixture puts the field on the stage, and shown() runs a frame before
 * it reads the display. Text and display are checked apart, because a prompt, an unfinished
 * composition and password dots appear in the display but not in the text. Most cases tap the
 * field first to give it the focus.
 */
#include "controls/control_fixture.h"
#include "controls/tap.h"
#include "controls/tap_at_enter.h"
#include "controls/text_input.h"
#include "display/search.h"

namespace zizod {
namespace {

struct Typing : ControlFixture {
    // The input member is declared below, yet it exists here, because members are initialised
    // before the constructor's body runs.
    Typing() {
        input->size(200, 50);
        input->format({.size = 20});
        input->prompt("名字");
        put(input);
    }
    std::string shown() {
        step();
        return std::string(trimmed(search::words(input)));
    }
    Ref<TextInput> input = make<TextInput>();
};

TEST_F(Typing, EditsWholeLettersAtTheCaret) {
    EXPECT_EQ(shown(), "名字");
    tapOn(input);
    sendText("星牌a说");
    sendKey(keys::left);
    sendKey(keys::backspace);
    sendText("传");
    sendKey(keys::home);
    // The caret is at the start, so this backspace finds nothing to delete, and the erase after it
    // takes 星 from 星牌传说.
    sendKey(keys::backspace);
    sendKey(keys::erase);
    EXPECT_EQ(shown(), "牌传说");

    // A full-width letter is 20 wide here, so 21 lies just behind 牌 and the paste goes between it
    // and 传. The two characters of the line break become one space.
    tapAt({21, 25});
    Keyboard::get().clipboard("x\r\ny");
    sendKey('V', false, true);
    EXPECT_EQ(input->text(), "牌x y传说");
}

TEST_F(Typing, ACompositionIsShownButNoTextUntilItIsFinished) {
    tapOn(input);
    sendText("大");
    listen(input, {"change", "enter"});
    sendComposition("wang", 4);
    // During a composition backspace leaves 大 alone and enter sends no event. The finished 王 then
    // takes the place of wang.
    sendKey(keys::backspace);
    sendKey(keys::enter);
    EXPECT_EQ(shown(), "大wang");
    EXPECT_EQ(input->text(), "大");
    EXPECT_EQ(heard(), "");
    sendText("王");
    sendKey(keys::enter);
    EXPECT_EQ(shown(), "大王");
    EXPECT_EQ(heard(), "change enter");
}

TEST_F(Typing, EnterTapsTheButtonUnlessThatCantBeTapped) {
    int sent = 0;
    const auto button = put(plainButton(0, 100));
    tap(button, [&] { ++sent; });
    tapAtEnter(input, button);
    tapOn(input);
    sendKey(keys::enter);
    EXPECT_EQ(sent, 1);

    button->isEnabled(false);
    sendKey(keys::enter);
    button->isEnabled(true);
    // The large quad is added last and covers the button, so even the enabled button can't be
    // tapped.
    put(make<Quad>(1000, 1000));
    sendKey(keys::enter);
    EXPECT_EQ(sent, 1);
    button->dispose();
    sendKey(keys::enter);
}

TEST_F(Typing, AListenerMayCorrectTheTextAndAPasswordIsNeverShown) {
    input->password(true);
    // The listener's own assignment raises a second change. The chain ends there, because cutting
    // sec to three letters alters nothing.
    input->addEventListener(scope, "change", [&] { input->text(input->text().substr(0, 3)); });
    listen(input, {"change"});
    tapOn(input);
    sendText("secret");
    EXPECT_EQ(heard(), "change change");
    EXPECT_EQ(input->text(), "sec");
    EXPECT_EQ(shown(), "•••");
}

TEST_F(Typing, ASelectionIsCopiedCutAndReplaced) {
    tapOn(input);
    sendText("星牌传说");
    sendKey(keys::left);
    for (int i = 0; i < 2; ++i) sendKey(keys::left, true);
    sendKey('X', false, true);
    EXPECT_EQ(input->text() + "|" + Keyboard::get().clipboard(), "星说|牌传");
    sendKey('A', false, true);
    sendKey('C', false, true);
    sendKey(keys::right);
    sendKey('V', false, true);
    EXPECT_EQ(input->text(), "星说星说");

    const std::pair<std::function<void()>, const char*> edits[] = {{[] { sendText("x"); }, "x"},
                                                                   {[] { sendKey(keys::backspace); }, "名字"},
                                                                   {[] { sendKey(keys::erase); }, "名字"},
                                                                   {[] { sendComposition("wa", 2); }, "wa"}};
    for (const auto& [edit, left] : edits) {
        input->text("abc");
        sendKey(keys::home, true);
        edit();
        EXPECT_EQ(shown(), left);
    }
}

TEST_F(Typing, ADragSelectsLettersAndADoubleClickAWord) {
    input->text("星牌传说，ab cd");
    step();
    const Point origin = input->toStage({0, 25});
    const auto at = [&](double x) { return Point{origin.x + x, origin.y}; };
    // Both ends snap to the nearest gap between letters, 61 to 60 and 19 to 20, which encloses 牌传
    // though the drag runs backwards.
    drag(at(61), at(19));
    step();
    EXPECT_EQ(input->selectedText(), "牌传");
    EXPECT_NEAR(search::first("selection")->bounds().x, 20, 0.5);
    EXPECT_NEAR(search::first("selection")->width(), 40, 0.5);

    for (const auto& [x, word] : {std::pair{40, "星牌传说"}, {111, "ab"}, {190, "cd"}}) {
        tapAt(at(x));
        // After 0.6 seconds the second tap counts as a first one, so the third, sent at once,
        // completes the double click.
        pass(0.6);
        tapAt(at(x));
        EXPECT_EQ(input->selectedText(), "") << "too slow";
        tapAt(at(x));
        EXPECT_EQ(input->selectedText(), word);
    }
    input->focused(false);
    EXPECT_EQ(input->selectedText(), "");
}

TEST_F(Typing, APasswordIsNeitherCopiedNorCut) {
    input->password(true);
    tapOn(input);
    sendText("secret");
    Keyboard::get().clipboard("before");
    for (const int key : {'A', 'C', 'X'}) sendKey(key, false, true);
    EXPECT_EQ(input->text() + " " + Keyboard::get().clipboard(), "secret before");
}

TEST_F(Typing, TheEndOfALongTextStaysInSight) {
    tapOn(input);
    sendText(std::string(80, 'w'));
    step();
    const auto field = as<UITextField>(search::first("~www"));
    EXPECT_NEAR(field->toStage({field->caretAt(80).x, 0}).x, 198, 1);
}

TEST_F(Typing, TheFocusEndsInEveryWay) {
    const auto other = make<TextInput>();
    const std::function<void()> ways[] = {
        [] { tapAt({500, 500}); },       [] { sendKey(keys::escape); },    [&] { put(other)->focused(true); },
        [&] { input->editable(false); }, [&] { input->isEnabled(false); }, [&] { input->dispose(); },
    };
    listen(input, {"focusIn", "focusOut"});
    // Disposal stands last because it ends the field for good. heard() starts afresh at each call,
    // so every round expects the same two events.
    for (const auto& way : ways) {
        input->editable(true);
        input->isEnabled(true);
        tapOn(input);
        way();
        sendText("x");
        EXPECT_EQ(heard(), "focusIn focusOut");
        EXPECT_EQ(input->text(), "");
    }
    EXPECT_FALSE(Keyboard::get().focused());
}

} // namespace
} // namespace zizod
