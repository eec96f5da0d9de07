/*
 * Turns a window into a page with a resource bar, hides the scene beneath it and runs notices
 * under the bar. A counter shared by the session's pages decides when the scene returns. Work that
 * needs the window on show waits for whenShown().
 */
#include "features/common/page.h"

#include "features/common/notice_manager.h"
#include "game/link/player_pushes.h"
#include "shell/on.h"
#include "shell/session.h"
#include "ui/builder/follow_stage.h"
#include "ui/scenes.h"

namespace zizod {

namespace {

/// A page counts from its build on, so that the scene doesn't show for a moment when one page replaces another.
struct Covering {
    std::shared_ptr<int> pages = std::make_shared<int>(0); // Shared: a page may end after its session.
};

void carryNotices(WindowBase& window, CommonPlayerInfo& bar, double at) {
    window.whenShown([&window, &bar, at] {
        const auto show = [&window, &bar, at] {
            const double y = at > 0 ? at : bar.y() + bar.height();
            const auto banner = NoticeManager::showNotice(bar.parent(), bar.x(), y);
            if (!banner) return;
            // Tells the window how much height the banner takes, and gives it back with a 0 when
            // the banner ends.
            post(ROOM_FOR_NEWS, {&window, banner->band->height()});
            banner->scope().atEnd([&window] { post(ROOM_FOR_NEWS, {&window, 0}); });
        };
        // A notice that arrives while no banner runs starts one; the call to show() below serves
        // those already waiting.
        on(bar.scope(), NoticeNotifyProcessor::NOTICE_NOTIFY, show);
        window.scope().atEnd(NoticeManager::clearNotice);
        show();
    });
}

} // namespace

void coverScene(WindowBase& window, bool clearScene) {
    const auto pages = Session::get<Covering>().pages;
    ++*pages;
    const Task covers = window.scope().atEnd([pages] {
        const auto scene = Scenes::currentScene();
        // If page B replaces A, the count goes from 1 to 2 and back to 1, and the scene stays
        // hidden; closing B makes it 0.
        if (--*pages == 0 && scene && !scene->visible()) Scenes::setCurrentVisible(true);
    });
    window.whenShown([&window, covers, clearScene] {
        if (Scenes::currentScene() == &window) return covers.cancel();
        clearScene ? Scenes::clear() : Scenes::setCurrentVisible(false);
    });
}

Ref<CommonPlayerInfo> page(Ref<WindowBase> window, std::array<Counter, 3> counters, PageStyle style) {
    // A plain pointer, so that the bar's callback doesn't keep its own window alive.
    if (!style.close) style.close = [own = window.get()] { own->back(); };
    const auto bar =
        make<CommonPlayerInfo>(int(counters[0]), int(counters[1]), int(counters[2]), style.gap, true, style.close);
    (style.holder ? style.holder : Ref<Container>(window))->add(bar);
    coverScene(*window, style.clearScene);
    if (style.notices) carryNotices(*window, *bar, style.noticesAt);
    return bar;
}

} // namespace zizod
