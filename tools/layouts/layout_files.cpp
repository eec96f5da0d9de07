/*
 * Finds and reads the XML layouts of a folder and gives the build tools a common way to write
 * files and report failure.
 */
#include "layout_files.h"

#include <iostream>

#include "platform/xml.h"
#include "ui/layout/editor_form.h"

namespace zizod {

Layouts readLayouts(const Path& folder) {
    Layouts layouts;
    for (const Path& file : filesIn(folder, ".xml"))
        layouts[file.stem().string() + ".ui"] = readEditorForm(*readXml(files::read(file).value_or(""), file), file);
    return layouts;
}

std::string layoutId(const std::string& layout) { return Path(layout).stem(); }

std::vector<Path> filesIn(const Path& folder, const std::string& ending) {
    std::vector<Path> found;
    // With an error code, a folder that can't be opened gives an empty iteration instead of an
    // exception.
    std::error_code missing;
    for (const auto& entry : std::filesystem::directory_iterator(folder, missing))
        if (entry.path().extension() == ending) found.push_back(entry.path());
    // A directory is listed in no fixed order, and sorting makes the result repeatable.
    std::ranges::sort(found);
    return found;
}

void writeIfChanged(const Path& file, const Bytes& content) {
    // A file that couldn't be read never equals the content, so it is written even when the
    // content is empty.
    if (files::read(file) == content) return;
    if (!files::write(file, content)) throw std::runtime_error(file.string() + " can't be written");
}

int runTool(const std::function<void()>& work) {
    try {
        work();
        return 0;
    } catch (const std::exception& error) {
        std::cerr << "error: " << error.what() << '\n';
        return 1;
    }
}

} // namespace zizod
