/*
 * Unpacks a layout bundle and keeps its layouts for the whole process. A file is inflated, read as
 * AMF and turned into a LayoutBundle; useLayoutBundle then gives the layouts to the LayoutRegistry
 * and the rest to Assets. The registry holds the documents by layout name and, beside them, which
 * layout owns each template name.
 */
#include "ui/builder/layout_bundle.h"

#include "platform/bad_document.h"
#include "platform/compression.h"
#include "shell/assets.h"
#include "wire/amf.h"

namespace zizod {
namespace {

// The limit handed to inflate: 64 << 20 is 67,108,864 bytes, or 64 MiB.
constexpr size_t LARGEST_BUNDLE = 64 << 20;

Value unpack(const Bytes& file, const std::string& name) {
    try {
        return readAmf(inflate(file, LARGEST_BUNDLE));
    } catch (const std::exception& error) {
        throw BadDocument(name, std::string("the layout bundle is damaged: ") + error.what());
    }
}

} // namespace

LayoutBundle readLayoutBundle(const Bytes& file, const std::string& name) {
    return readBundleForm(unpack(file, name), name);
}

void useLayoutBundle(const Bytes& file, const std::string& name) {
    // Reads everything before it stores anything, so a damaged file throws and leaves the registry
    // and Assets as they were.
    LayoutBundle bundle = readLayoutBundle(file, name);
    LayoutRegistry::get().prepareUI(std::move(bundle.uis));
    Assets::particleAmfData = std::move(bundle.particles);
    Assets::bmfAmfData = std::move(bundle.bmfs);
}

LayoutRegistry& LayoutRegistry::get() {
    static LayoutRegistry registry;
    return registry;
}

void LayoutRegistry::prepareUI(std::map<std::string, LayoutDocument> documents) {
    for (auto& [layout, document] : documents) {
        // Has to come before the move, which takes the templates out of `document`. The map runs
        // by name: if "a.ui" and "b.ui" both have a template "row" and neither is shared, "b.ui"
        // gets it.
        claimTemplates(layout, document);
        globalUIData[layout] = std::make_shared<LayoutDocument>(std::move(document));
    }
}

std::shared_ptr<const LayoutDocument> LayoutRegistry::document(const std::string& layout) const {
    const auto found = globalUIData.find(layout);
    return found == globalUIData.end() ? nullptr : found->second;
}

std::vector<std::string> LayoutRegistry::layouts() const {
    std::vector<std::string> names;
    for (const auto& [name, document] : globalUIData) names.push_back(name);
    return names;
}

std::string LayoutRegistry::layoutOf(const std::string& templateName) const {
    const auto found = globalUILink.find(templateName);
    return found == globalUILink.end() ? "" : found->second;
}

void LayoutRegistry::claimTemplates(const std::string& layout, const LayoutDocument& document) {
    for (const auto& one : document.templates) {
        // A new name starts with an empty owner, which the first layout to claim it replaces.
        std::string& owner = globalUILink[one.name];
        // A shared layout takes the name from whoever has it; another takes it only from an owner
        // that isn't shared. `share` doesn't revise earlier claims, so it must be called before
        // the layouts are prepared.
        if (shared_.contains(layout) || !shared_.contains(owner)) owner = layout;
    }
}

} // namespace zizod
