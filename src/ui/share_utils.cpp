#include "ui/share_utils.h"

#include "platform/files.h"
#include "platform/json.h"
#include "shell/app_utils.h"
#include "shell/channel_kit.h"
#include "shell/gettext.h"
#include "shell/params.h"
#include "ui/tip_win.h"

namespace zizod::ShareUtils {
namespace {

constexpr int chatApp = 1, linkShare = 2;

} // namespace

void shareLink(bool toBlog, const std::string& text, const std::string& link, const std::string& title,
               const std::string& thumbPath) {
    if (Params::isIOS() && !(ChannelKit::current().shareHasPlatform() & chatApp)) {
        TipWin::alert(gettext("分享需安装聊天客户端"));
        return;
    }
    Value request = Value::map({{"type", linkShare}, {"text", text}, {"to_blog", toBlog ? 1 : 0}});
    if (toBlog || !title.empty()) request.set("title", toBlog ? text : title);
    request.set("url", link);
    const Path folder = AppUtils::localBaseFolder();
    request.set("thumb_data", folder.empty() ? Value() : Value(files::inside(folder, thumbPath).string()));
    ChannelKit::current().share(chatApp, writeJson(request));
}

} // namespace zizod::ShareUtils
