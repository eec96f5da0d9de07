#include "display/first_touch.h"

#include "display/container.h"
#include "display/search.h"
#include "platform/loop.h"

#include <map>

namespace zizod {
namespace {

constexpr Ms REST{400};

/// Since when he can see each of them and touch it; nothing while he can't.
std::map<const DisplayObject*, std::optional<Ms>>& newcomers() {
    static std::map<const DisplayObject*, std::optional<Ms>> all;
    return all;
}

} // namespace

void restAtFirst(DisplayObject& object) {
    newcomers()[&object].reset();
    object.scope().atEnd([&object] { newcomers().erase(&object); });
    // The time begins when the picture is out, however long the frame took.
    Loop::get().each(object.scope(), Loop::Turn::draw, [&object](double) {
        auto& since = newcomers()[&object];
        if (!search::spotOn(&object)) return since.reset();
        if (!since) since = Loop::get().now();
    });
}

bool isResting(Ref<DisplayObject> touched) {
    for (; touched; touched = touched->parent()) {
        const auto found = newcomers().find(touched.get());
        if (found != newcomers().end() && (!found->second || Loop::get().now() - *found->second < REST)) return true;
    }
    return false;
}

} // namespace zizod
