#include "display/first_touch.h"

#include "display/container.h"
#include "display/search.h"
#include "platform/loop.h"

namespace zizod {
namespace {

constexpr Ms REST{400};
/// Marks who rests, as a listener that goes with him.
constexpr auto resting = "resting";

} // namespace

void restAtFirst(DisplayObject& object) {
    const auto rest = [&object] { object.setEventListener(object.scope(), resting, [] {}); };
    rest();
    // The time begins when the picture is out, however long the frame took.
    Loop::get().each(object.scope(), Loop::Turn::draw, [&object, rest, since = std::optional<Ms>()](double) mutable {
        if (!search::spotOn(&object)) {
            since.reset();
            return rest();
        }
        if (!since) since = Loop::get().now();
        if (Loop::get().now() - *since >= REST) object.removeEventListeners(resting);
    });
}

bool isResting(Ref<DisplayObject> touched) {
    while (touched && !touched->hasEventListener(resting)) touched = touched->parent();
    return bool(touched);
}

} // namespace zizod
