#pragma once

#include "base/value.h"
#include "ui/layout/layout_document.h"

namespace zizod {

/// What a bundle holds: layouts by file name, and the XML texts of particles by id and of bitmap fonts by name.
struct LayoutBundle {
    std::map<std::string, LayoutDocument> uis;
    std::map<std::string, std::string> particles, bmfs;
};

/// The object that is written to a bundle file. Frame tables are left to the client, which knows the scale factor.
Value writeBundleForm(const LayoutBundle& bundle);

/// Throws `BadDocument`, which names the bundle and the layout at fault.
LayoutBundle readBundleForm(const Value& bundle, const std::string& name);

} // namespace zizod
