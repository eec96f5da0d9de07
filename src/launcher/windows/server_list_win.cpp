/*
 * Fills a scrolling window with the server of the last login and, below it, all servers, at
 * positions marked in the layout. Both kinds of row come from `makeRow`, which goes by `enable` to
 * make a row grey and inert or open to a tap. A tap closes the window first and then hands on the
 * server's id.
 */
#include "launcher/windows/server_list_win.h"

#include "controls/tap.h"
#include "display/filter.h"
#include "launcher/windows/modal_win.h"
#include "launcher/windows/scroll_area.h"
#include "shell/gettext.h"
#include "shell/layers.h"
#include "views/uilauncher.h"

namespace zizod::launcher {
namespace {

constexpr auto SERVER_LIST_WIN = "ServerListWin";

using Chosen = std::function<void(const std::string& id)>;

template<class Row> Ref<Row> makeRow(const ServerVO& server, const char* state, const Chosen& chosen) {
    const auto row = make<Row>();
    row->name(server.id);
    row->touchGroup(true);
    row->idTxt->text("S" + server.id);
    row->nameTxt->text(server.name);
    row->stateTxt->text(gettext(state));
    if (!server.enable) {
        // Red, green and blue each become about a third of the three together, which gives grey;
        // alpha stays. The early return leaves the row without a tap handler.
        row->filter(Filter::colours({.33, .33, .33, 0, 0, .33, .33, .33, 0, 0, .33, .33, .33, 0, 0, 0, 0, 0, 1, 0}));
        return row;
    }
    tap(row, [id = server.id, chosen] {
        ModalWin::close(SERVER_LIST_WIN);
        chosen(id);
    });
    return row;
}

} // namespace

const char* stateLabel(const ServerVO& server) {
    constexpr std::array CROWDS = {"流畅", "正常", "火爆"};
    // The first match wins, so a new server that is disabled still reads as under maintenance.
    if (!server.enable) return "维护中";
    if (server.open) return "新服";
    if (server.recommend) return "推荐";
    // The cast turns a negative crowd into a huge number, so it fails the bound too and gives an
    // empty label.
    return size_t(server.crowd) < CROWDS.size() ? CROWDS[server.crowd] : "";
}

void openServerListWin(Scope& owner, Chosen chosen) {
    const auto view = make<UIlauncher_L_OriginServerList>();
    ModalWin::open(SERVER_LIST_WIN, view, true)->closeAtEnd(owner);
    const Point size = *view->designSize();
    const double rim = design(15);
    const auto box = addScrollArea(*view, {0, rim, size.x, size.y - 3 * rim}, {.kind = Flow::free});
    // Positions are those of the window, but the box begins one rim lower, hence the subtraction.
    const auto put = [&](const Ref<DisplayObject>& object, double x, double y) {
        object->place(x, y - rim);
        box->content().add(object);
    };
    for (const auto& title : {view->lastTxt, view->allTxt}) put(title, title->x(), title->y());

    if (const ServerVO* last = ServerFinder::instance().findLastLogin()) {
        const auto row = makeRow<UIlauncher_L_OriginServerItem2>(
            *last, last->crowd == ServerVO::CROWD_NEW ? "新服" : "推荐", chosen);
        row->defaultBg->visible(false);
        put(row, view->pos1->x(), view->pos1->y());
    }
    for (int index = 0; const ServerVO& server : ServerFinder::instance().serverList) {
        const auto row = makeRow<UIlauncher_L_OriginServerItem>(server, stateLabel(server), chosen);
        row->defaultBg->visible(index % 2 == 0);
        row->selectBg->visible(index % 2 == 1);
        // The index goes up only here, after the backgrounds have been chosen by it. The third
        // server, index 2, lies two row heights below `pos2`.
        put(row, view->pos2->x(), view->pos2->y() + index++ * row->height());
    }
}

} // namespace zizod::launcher
