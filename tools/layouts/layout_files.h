#pragma once

#include "platform/files.h"
#include "ui/layout/layout_document.h"

namespace zizod {

/// Layouts by the names under which the client knows them: "114.xml" is "114.ui".
using Layouts = std::map<std::string, LayoutDocument>;

/// Reads every layout of a folder. Throws `BadDocument`, which names the file at fault.
Layouts readLayouts(const Path& folder);

/// "114" for "114.ui".
std::string layoutId(const std::string& layout);

/// The files of a folder that have this ending, sorted; none when the folder is missing.
std::vector<Path> filesIn(const Path& folder, const std::string& ending);

/// Leaves a file alone that already has this content, so that nothing is built again because of it.
void writeIfChanged(const Path& file, const Bytes& content);

/// Runs a tool's work, and prints what it throws. Returns the program's exit code.
int runTool(const std::function<void()>& work);

} // namespace zizod
