/*
 * Fills the popup with four rules on initiative and affection, translated as one text, and lets
 * the button close it.
 */
#include "features/growth/affection/beforehand_explain_win.h"

#include "controls/tap.h"
#include "shell/gettext.h"

namespace zizod {

void BeforehandExplainWin::build() {
    view->txt->text(gettext("1.在战斗中，先手值较高的一方优先发起攻击。\n"
                            "2.英雄好感度提升时，战斗整体先手值也会提升。\n"
                            "3.为英雄献上美食可提高英雄的好感度。\n"
                            "4.非上阵英雄，其先手值也同样有效。"));
    tap(view->okBtn, [this] { close(); });
}

} // namespace zizod
