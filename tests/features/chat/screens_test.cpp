#include "features/random_player.h"

#include "features/chat/my_friends_selector.h"

namespace zizod {
namespace {

const ScreenTable screens = {
    WINDOW(MyFriendsSelector),
};
const RandomPlayer randomPlayer(screens);

} // namespace
} // namespace zizod
