/*
 * Plays a native kit from a script: call() looks up the function's step and run() carries it out.
 * A step may set values, show a sheet, send a report, raise a status and return a result. A choice
 * on a sheet is a step too and goes through run() again. The values are shared, so they carry
 * state from one call to the next.
 */
#include "launcher/stand_in/scripted_context.h"

#include "controls/tap.h"
#include "controls/way_out.h"
#include "display/stage.h"
#include "launcher/windows/modal_win.h"
#include "launcher/windows/root.h"
#include "platform/http.h"
#include "platform/json.h"
#include "platform/loop.h"
#include "shell/params.h"
#include "views/uilauncher.h"

namespace zizod::launcher {
namespace {

constexpr auto CANCEL = "取消";

} // namespace

// Numbers in braces stand for arguments and names for values: "{0}-{account}" with the argument 7
// and the account "ann" gives "7-ann". A map becomes JSON text, in which text members are filled
// and the rest stay as they are.
std::string ScriptedContext::filled(const Value& pattern, const Values& values, const std::vector<Value>& arguments) {
    if (pattern.isMap()) {
        Value object = Value::map();
        for (const auto& [key, member] : pattern.members())
            object.set(key, member.isText() ? Value(filled(member, values, arguments)) : member);
        return writeJson(object);
    }
    std::string text = pattern.toText();
    for (size_t i = 0; i < arguments.size(); ++i)
        text = replaced(text, "{" + std::to_string(i) + "}", arguments[i].toText());
    for (const auto& [name, value] : values) text = replaced(text, "{" + name + "}", value);
    return text;
}

Value ScriptedContext::call(std::string function, std::vector<Value> arguments, const Bitmap*) {
    return run(functions_[function], arguments);
}

Value ScriptedContext::run(const Value& step, const std::vector<Value>& arguments) {
    const auto fill = [&](const Value& pattern) { return filled(pattern, *values_, arguments); };
    // An unset value counts as empty, and then the whole step is skipped, its result included.
    if (step.has("if") && (*values_)[step["if"].text()].empty()) return {};
    // Values are set first, so the sheet, the report, the status and the result of the same step
    // already see them.
    for (const auto& [name, value] : step["set"].members()) (*values_)[name] = fill(value);
    if (step.has("sheet")) showSheet(step, arguments);
    if (step.has("report")) {
        const std::string address = Params::getWebBase() + "platform/" + step["report"][0].text() + "/" +
                                    percentEncoded(fill(step["report"][1]));
        fetch(
            scope(), {address}, [](const Bytes&) {},
            [] { logLine("The gateway hasn't taken the stand-in's report."); });
    }
    if (step.has("status"))
        Loop::get().after(scope(), Ms(0), [this, code = step["status"][0].text(), level = fill(step["status"][1])] {
            if (onStatus) onStatus(code, level);
        });
    const Value& result = step["returns"];
    // Maps and texts are patterns to be filled; other results, such as numbers, go back unchanged.
    return result.isMap() || result.isText() ? Value(fill(result)) : result;
}

void ScriptedContext::showSheet(const Value& step, const std::vector<Value>& arguments) {
    // One sheet is shown at a time for each context, so a new one closes its forerunner.
    if (const auto former = sheet_.lock()) former->dispose();
    const auto view = make<UIlauncher_L_StandInSheet>();
    // Not on the launcher's root, which the game takes for the launcher being up.
    const auto layer = makeFrontLayer("standIn");
    layer->add(make<ModalWin>(view));
    Stage::get().front().add(layer);
    coverKeys(layer); // As a native one does.
    sheet_ = layer;
    // The sheet lies on the stage and would outlive this context, while its buttons still call
    // run() on it.
    scope().atEnd([sheet = sheet_] {
        if (const auto shown = sheet.lock()) shown->dispose();
    });

    view->message->text(filled(step["sheet"], *values_, arguments));
    const auto& choices = step["choices"].members();
    size_t index = 0;
    for (const auto& button : {view->firstBtn, view->secondBtn, view->thirdBtn}) {
        // With two choices the third button is hidden; a fourth choice would have no button.
        button->visible(index < choices.size());
        if (index >= choices.size()) continue;
        const auto& [label, chosen] = choices[index++];
        button->label(label);
        const auto connect = label == CANCEL ? wayOut : tap;
        // The step and the arguments are copied, because the tap comes long after the call has
        // returned. The layer is a plain pointer, since its own button holds this handler.
        connect(button, [this, layer = layer.get(), chosen = chosen, arguments] {
            layer->dispose();
            run(chosen, arguments);
        });
    }
}

} // namespace zizod::launcher
