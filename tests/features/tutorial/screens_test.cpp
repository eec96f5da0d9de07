/*
 * Lists the tutorial's two windows for the shared screen checks, the tip with a long speech to try
 * its space.
 */
#include "features/screens.h"

#include "features/tutorial/lesson_video.h"
#include "features/tutorial/newbie_tip.h"

namespace zizod {
namespace {

const char* const longestWords = "他能把你的一张手牌变成王牌。王牌想当哪张就当哪张，好用得有点不讲道理。";

const ScreenTable screens = {
    WINDOW(NewbieTip, Speech::by("女武神", "40016", longestWords), Callback<>()),
    WINDOW(LessonVideo, 1).withoutWayOut(),
};

} // namespace
} // namespace zizod
