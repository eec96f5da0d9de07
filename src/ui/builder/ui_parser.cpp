/*
 * Finds a layout document in the bundle or in an editor XML file and gives it to the base parser,
 * whose `refresh` and `enqueue` see to the art. Both sources throw `BadDocument` when they find
 * nothing; the load by name turns that into a report.
 */
#include "ui/builder/ui_parser.h"

#include "platform/bad_document.h"
#include "platform/loop.h"
#include "shell/assets.h"
#include "shell/params.h"
#include "ui/builder/layout_bundle.h"
#include "ui/layout/editor_form.h"

namespace zizod {
namespace {

std::shared_ptr<const LayoutDocument> fromBundle(const std::string& name) {
    if (auto document = LayoutRegistry::get().document(name)) return document;
    throw BadDocument("layout " + name, "the bundle doesn't hold it");
}

std::shared_ptr<const LayoutDocument> converted(const Xml& file, const std::string& name) {
    return std::make_shared<LayoutDocument>(readEditorForm(file, name));
}

std::shared_ptr<const LayoutDocument> fromEditorFile(const std::string& name) {
    const Ref<Xml> file = Assets::getXml(name);
    if (!file) throw BadDocument("layout " + name, "its file is missing or no XML");
    return converted(*file, name);
}

} // namespace

// Does nothing when the bundle is switched off or lacks the layout.
void UIParser::enqueueAhead() {
    const auto bundled = Params::params().useUIAMF ? LayoutRegistry::get().document(uiName()) : nullptr;
    if (!bundled) return;
    setDocument(bundled);
    enqueue();
}

void UIParser::loadUIByName(Scope& owner, Done done) {
    // The `Ref` keeps this parser alive until the load is over; `owner` is held by reference and
    // must last as long.
    const auto proceed = [self = Ref(this), &owner, done](auto* source) {
        try {
            if (!self->document()) self->setDocument(source(self->uiName()));
        } catch (const BadDocument&) {
            // `done` must come here too, since the return skips `refresh`.
            Loop::get().report(std::current_exception());
            if (done) done();
            return;
        }
        self->refresh(owner, done);
    };
    if (document() || Params::params().useUIAMF) return proceed(fromBundle);
    Assets::enqueueUIXml(uiName());
    Assets::load(owner, [proceed] { proceed(fromEditorFile); });
}

void UIParser::loadUIByXML(Scope& owner, const Xml& file, Done done) {
    loadUIByData(owner, converted(file, uiName()), std::move(done));
}

void UIParser::loadUIByXMLAndAsset(const Xml& file, Ref<ZizodAssetManager> manager, const Done& done) {
    // Cleared before the conversion, because the document takes the name from here.
    uiName("");
    loadUIByJsonAndAsset(converted(file, uiName()), std::move(manager), done);
}

} // namespace zizod
