#include "features/screens.h"

#include "features/chat/my_friends_selector.h"

namespace zizod {
namespace {

const ScreenTable screens = {
    WINDOW(MyFriendsSelector),
};

} // namespace
} // namespace zizod
