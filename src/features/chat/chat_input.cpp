/*
 * Runs the row of the chat panel in which the player writes. Typed text and a shared hero both
 * become a body through `zMsg` and leave by `send_`, so this class needn't know which channel is
 * open. The emoticon panel is made at its first use and afterwards shown or hidden.
 */
#include "features/chat/chat_input.h"

#include "base/text.h"
#include "controls/tap.h"
#include "controls/tap_at_enter.h"
#include "features/chat/data/chat_data_model.h"
#include "features/common/typing.h"
#include "features/heroes/open_heroes.h"
#include "game/data/pet_util.h"
#include "shell/records/player_info.h"
#include "shell/sound_manager.h"
#include "shell/sound_static_final.h"
#include "ui/notice.h"

namespace zizod {
namespace {

/// By a hero's score.
uint32_t linkColour(int score) {
    constexpr uint32_t LOWEST[] = {0xA2A2A2, 0x5AB7FF, 0xD65AFF, 0xE6BF75};
    // A score below 1 counts as 1, which keeps the index inside the array: 0 gives index 0, and 4
    // gives index 3. Scores from 5 to 12 and from 13 up don't reach it.
    return score >= 13 ? 0xF29330 : score >= 5 ? 0xD65AFF : LOWEST[std::max(score, 1) - 1];
}

/// The server stores no character beyond the basic plane.
std::string withoutEmoji(const std::string& text) {
    std::u32string kept;
    // One letter beyond 0xFFFF becomes two squares, so the text can grow: a lone emoji of four
    // bytes turns into six.
    for (const char32_t letter : decodeUtf8(text)) kept += letter > 0xFFFF ? U"口口" : std::u32string{letter};
    return encodeUtf8(kept);
}

} // namespace

ChatInput::ChatInput(IChatControl::View& view, Send send) : view_(view), send_(std::move(send)) {
    view.inputPanel->text("");
    tap(view.send, [this] { sendTyped(); });
    tapAtEnter(view.inputPanel, view.send);
    tap(view.addFaceBtn, [this] { toggleFaces(); });
    tap(view.showBtn, [this] { openHeroPicker({view_.scope(), [this](Ref<PetDto> hero) { share(*hero); }}); });
    view.addEventListener(view.scope(), "touch", [this](TouchEvent& touch) {
        const auto touched = touch.object();
        if (touch.phase != Phase::began || !faces_ || !touched) return;
        // A touch on the face button is left to its own tap. Closing here as well would let
        // `toggleFaces` open the panel again at once.
        if (!touched->isInside(*faces_) && !touched->isInside(*view_.addFaceBtn)) closeFaces();
    });
}

void ChatInput::closeFaces() {
    if (faces_) faces_->visible(false);
}

void ChatInput::toggleFaces() {
    if (faces_) return faces_->visible(!faces_->visible());
    faces_ = make<FaceListPanel>(
        [this](const std::string& code) { view_.inputPanel->text(view_.inputPanel->text() + code); });
    // Centres the panel on the list: a list 400 wide at x 10 and a panel 300 wide give x 60.
    faces_->place(view_.myList->x() + (view_.myList->width() - faces_->width()) / 2,
                  view_.addFaceBtn->y() + view_.addFaceBtn->height() + 20);
    view_.add(faces_);
}

void ChatInput::sendTyped() {
    if (!ChatDataModel::maySpeak("chatWin_send")) return;
    const std::string text = withoutEmoji(view_.inputPanel->text());
    // The field shows what is really sent, and gets it before `unlessTypedSince` is called on the
    // field below.
    view_.inputPanel->text(text);
    if (text.empty()) return red("请输入信息");
    if (text.size() > MassageData::LONGEST_TYPED) return red("发送信息不能超过70字");
    const auto sent = [clear = unlessTypedSince(*view_.inputPanel, [this] { view_.inputPanel->text(""); })] {
        clear();
        SoundManager::addEffectMusic(SoundStaticFinal::SEND);
    };
    send_(zMsg(*PlayerInfo::playerDto(), {{text}}), {view_.scope(), sent});
}

void ChatInput::share(const PetDto& hero) {
    const MassagePart link{PetUtil::nameWithQuality(hero), ChatLink::CHECK_HERO_INFO, linkColour(hero.score)};
    // No callback goes along, so a half-written line stays in the field when a hero is shared.
    send_(zMsg(*PlayerInfo::playerDto(), {{gettext("我的英雄")}, link}, Value::map({{"heroid", hero.uniqueId}})), {});
}

} // namespace zizod
