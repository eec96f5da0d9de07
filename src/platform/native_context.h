#pragma once

#include <functional>
#include <string>
#include <vector>

#include "base/disposable.h"
#include "base/value.h"

namespace zizod {

struct Bitmap;

/// The door to a native kit: functions are called by name, news comes back as a code and a level. On the desktop
/// there are no kits, so every call answers nothing. Only "web" does something: "load" opens its address in the
/// browser.
class NativeContext : public Disposable {
public:
    /// Never empty.
    static Ref<NativeContext> open(std::string extensionId);

    virtual Value call(std::string function, std::vector<Value> arguments = {}, const Bitmap* picture = nullptr);

    std::function<void(std::string code, std::string level)> onStatus;
};

/// Makes `open` use `maker` for this id; an empty maker takes the stand-in away.
void standIn(std::string extensionId, std::function<Ref<NativeContext>()> maker);

} // namespace zizod
