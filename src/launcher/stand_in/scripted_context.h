#pragma once

#include "platform/native_context.h"

#include <map>
#include <memory>

namespace zizod::launcher {

/// Stands in for a native kit or the hosting page, by a script that gives each function a step. What a step can say is
/// told in docs/channels.md. Functions that the script doesn't name do nothing.
class ScriptedContext : public NativeContext {
public:
    /// What a script remembers, by name. All its contexts share them.
    using Values = std::map<std::string, std::string>;

    ScriptedContext(Value functions, std::shared_ptr<Values> values)
        : functions_(std::move(functions)), values_(std::move(values)) {}

    Value call(std::string function, std::vector<Value> arguments = {}, const Bitmap* picture = nullptr) override;

    /// A text with its "{name}" and "{0}" replaced; an object as JSON, after the same was done to its texts.
    static std::string filled(const Value& pattern, const Values& values, const std::vector<Value>& arguments = {});

private:
    Value run(const Value& step, const std::vector<Value>& arguments);
    void showSheet(const Value& step, const std::vector<Value>& arguments);

    Value functions_;
    std::shared_ptr<Values> values_;
    Weak<Disposable> sheet_;
};

} // namespace zizod::launcher
