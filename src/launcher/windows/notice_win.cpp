/*
 * Shows the notice board, a scrolling list that is filled from a JSON file after the window has
 * opened. Each notice folds and unfolds its body on a tap and then has the list arranged again,
 * since its height has changed. The request belongs to the list's scope, and both the file's size
 * and the number of notices are limited.
 */
#include "launcher/windows/notice_win.h"

#include "controls/tap.h"
#include "controls/way_out.h"
#include "launcher/fetch_json.h"
#include "launcher/installation.h"
#include "launcher/windows/modal_win.h"
#include "launcher/windows/scroll_area.h"
#include "shell/layers.h"
#include "shell/params.h"
#include "views/uilauncher.h"

namespace zizod::launcher {
namespace {

constexpr auto NOTICE_WIN = "NoticeWinII";
constexpr int MOST_NOTICES = 50;
/// Each letter on the board takes some hundred bytes.
constexpr size_t LARGEST_FILE = 128 << 10;

/// One notice: its head, and below it the body while it is open.
class Item : public Container {
public:
    Item(const Value& notice, ScrollBox& list) {
        touchGroup(true);
        head_->titleTxt->isHtmlText(true);
        head_->titleTxt->autoScale(true);
        head_->titleTxt->text(notice["title"].toText());
        body_->descTxt->isHtmlText(true);
        body_->descTxt->autoSize(UITextField::down);
        body_->descTxt->text(notice["desc"].toText() + "\n");
        body_->y(design(80));
        add(head_);
        // The body has no parent yet, so this first call adds it: a notice starts unfolded.
        toggle();
        tap(this, [this, &list] {
            toggle();
            list.relayout();
        });
    }

private:
    void toggle() {
        // Whether the body hangs in the container is the only record of the item being open.
        const bool opening = !body_->parent();
        opening ? add(body_) : remove(body_);
        head_->arrow->rotation(radians(opening ? 180 : 270));
    }

    Ref<UIlauncher_L_NoticeItemWin> head_ = make<UIlauncher_L_NoticeItemWin>();
    Ref<UIlauncher_L_NoticeDescWin> body_ = make<UIlauncher_L_NoticeDescWin>();
};

// A notice base from the parameters replaces the web base and its "notice/" folder. The file is
// "and_content.json" on Android and "ios_content.json" elsewhere, with "_qa" before the ending for
// QA.
std::string noticeLocation() {
    const std::string base = Params::getNoticeBase();
    return (base.empty() ? Params::getWebBase() + "notice/" : base) + (Params::isAndroid() ? "and" : "ios") +
           (isQA() ? "_content_qa.json" : "_content.json");
}

/// The board stays as it is when there is nothing to read.
void fetchNotices(ScrollBox& list) {
    const auto show = [&list](const Value& file) {
        const Value& data = file["data"];
        // A single notice may come as a bare map instead of a list; wrapping it lets one loop
        // serve both.
        for (const Value& notice : data.isMap() ? Value::Items{data} : data.items()) {
            // Once 50 notices are on the board, the rest of the file is left out.
            if (list.content().count() == MOST_NOTICES) break;
            list.content().add(make<Item>(notice, list));
        }
        list.relayout();
    };
    fetchJson(list.scope(), noticeLocation(), show, {}, LARGEST_FILE);
}

} // namespace

void openNoticeWin(Scope& owner, std::function<void()> closed) {
    const auto view = make<UIlauncher_L_NoticePanelII>();
    ModalWin::open(NOTICE_WIN, view)->closeAtEnd(owner);
    const Rect board = view->bg->bounds();
    const auto list = addScrollArea(*view, {board.x, board.y + design(5), board.width, board.height - design(15)},
                                    {.gapY = design(8), .left = design(25), .top = design(25), .bottom = design(15)});
    fetchNotices(*list);
    // The board is closed before `closed` runs, so that whatever follows doesn't open on top of
    // it.
    wayOut(view->closeBtn, [closed = std::move(closed)] {
        ModalWin::close(NOTICE_WIN);
        closed();
    });
}

} // namespace zizod::launcher
