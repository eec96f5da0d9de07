/*
 * Keeps a borrowed pointer to the kit in use, with a kit that does nothing standing in for null.
 */
#include "shell/channel_kit.h"

namespace zizod {
namespace {

ChannelKit* inUse = nullptr;

}

ChannelKit& ChannelKit::current() {
    static ChannelKit none;
    return inUse ? *inUse : none;
}

void ChannelKit::use(ChannelKit* kit) { inUse = kit; }

ChannelKit::~ChannelKit() {
    // A kit that has already been replaced must not take its successor out of use.
    if (inUse == this) inUse = nullptr;
}

} // namespace zizod
