/*
 * Packs what is to be shared into a JSON request and passes it to the current channel kit. Links
 * and pictures start from the same basic request and add their own fields. A picture is cut out of
 * a capture of the stage and travels beside the JSON, not inside it.
 */
#include "ui/share_utils.h"

#include "display/stage.h"
#include "platform/files.h"
#include "platform/json.h"
#include "shell/app_utils.h"
#include "shell/assets.h"
#include "shell/channel_kit.h"
#include "shell/gettext.h"
#include "shell/params.h"
#include "ui/tip_win.h"

namespace zizod::ShareUtils {
namespace {

// `chatApp` serves twice: as a bit in the mask of installed platforms and as the target of
// `share`. The other two are values of the request's `type`.
constexpr int chatApp = 1, linkShare = 2, pictureShare = 3;

Value requestFor(int type, bool toBlog, const std::string& text) {
    return Value::map({{"type", type}, {"text", text}, {"to_blog", toBlog ? 1 : 0}});
}

} // namespace

void shareLink(bool toBlog, const std::string& text, const std::string& link, const std::string& title,
               const std::string& thumbPath) {
    if (Params::isIOS() && !(ChannelKit::current().shareHasPlatform() & chatApp)) {
        TipWin::alert(gettext("分享需安装聊天客户端"));
        return;
    }
    Value request = requestFor(linkShare, toBlog, text);
    // Outside the blog an empty title leaves the field out altogether.
    if (toBlog || !title.empty()) request.set("title", toBlog ? text : title);
    request.set("url", link);
    const Path folder = AppUtils::localBaseFolder();
    const Path thumb(thumbPath);
    const std::string location = Assets::location(thumb.parent_path(), thumb.filename());
    // Without a local base folder the field is still sent, but with an empty value.
    request.set("thumb_data", folder.empty() ? Value() : Value(files::locate(location).string()));
    ChannelKit::current().share(chatApp, writeJson(request));
}

void shareImage(bool toBlog, Ref<DisplayObject> object, const std::string& thumbPath) {
    Value request = requestFor(pictureShare, toBlog, "");
    request.set("title", "");
    if (!thumbPath.empty()) request.set("thumb_data", thumbPath);
    const Bitmap picture = toBitmapData(object, 1);
    // The bitmap is local, so the pointer holds only during this call.
    ChannelKit::current().share(chatApp, writeJson(request), &picture);
}

Bitmap toBitmapData(Ref<DisplayObject> object, double scale) {
    Stage& stage = Stage::get();
    // The capture is cut in window pixels, so the object's bounds on the stage are converted
    // first.
    const Rect area = stage.toWindow().apply(object->bounds(&stage));
    Bitmap picture = stage.capture().cut(toWhole(area.x), toWhole(area.y), toWhole(area.width), toWhole(area.height));
    for (uint32_t& pixel : picture.pixels)
        if (pixel == 0) pixel = 0xFFFFFFFF;
    return scale == 1 ? picture : picture.scaled(scale);
}

} // namespace zizod::ShareUtils
