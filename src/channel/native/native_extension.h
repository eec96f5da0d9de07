#pragma once

#include "platform/native_context.h"

#include <map>

namespace zizod {

/// What the wrappers of the native kits share: calls that can't throw, and one slot for each status code. A slot holds
/// whatever was registered last, which is how the launcher's form of a kit and the game's take turns. Without a native
/// side every answer is neutral.
class NativeExtension : public Disposable {
public:
    using Done = Callback<>;
    using Told = Callback<const std::string&>; ///< With the status's level.
    using Failed = Callback<int>;              ///< With the level as a number, 0 if it is none.

    explicit NativeExtension(const std::string& extensionId);

    Value call(const std::string& function, std::vector<Value> arguments = {}, const Bitmap* picture = nullptr);

    void on(const std::string& code, Told slot) { slots_[code] = slot; }
    void on(const std::string& code, Done slot);
    void on(const std::string& code, Failed slot);

protected:
    std::map<std::string, std::function<void(const std::string& level)>> slots_;

private:
    void onDispose() override;

    Ref<NativeContext> context_;
};

/// The object in a native kit's JSON text; an empty one when the text is missing or broken.
Value nativeObject(const std::string& json);

} // namespace zizod
