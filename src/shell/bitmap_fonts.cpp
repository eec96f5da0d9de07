/*
 * Calls the font functions for their marks alone and drops the translations they return.
 */
#include "shell/bitmap_fonts.h"

namespace zizod {

void BitmapFonts::init() {
    for (const char* text : {"0123456789+-.", "确定", "取消"}) anniuziti(text);
    biaotiziti("0123456789+-.");
    changjinganniu("0123456789+-.");
    miaobianziti("0123456789+-./MAX()");
    miaobianziti1("0123456789MAX()");
    // Each word is a text of its own, because the catalogue is searched for whole texts and a
    // joined one would miss the entries.
    for (const char* text : {"0123456789+-./x", "战斗力：{0}", "MAX", "攻击", "血量", "抗暴", "护甲", "暴击", "回血",
                             "暴血", "先手", "爆伤"})
        putong1(text);
    iconziti("0123456789+-./xLvlV");
    heroiconziti("0123456789+-./xLv");
    for (const char* text : {"0123456789+-./LV", "LVlvexpEXP北欧希腊东方混沌神殿"}) putong2(text);
}

} // namespace zizod
