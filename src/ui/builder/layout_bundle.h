#pragma once

#include <memory>
#include <set>

#include "base/text.h"
#include "ui/layout/bundle_form.h"

namespace zizod {

/// Unpacks and reads a bundle file. Throws `BadDocument`, which names it.
LayoutBundle readLayoutBundle(const Bytes& file, const std::string& name);

/// The start-up's step: registers the layouts of "ui.bin", and hands its particles and fonts to `Assets`.
void useLayoutBundle(const Bytes& file, const std::string& name = "ui.bin");

/// All layouts of the bundle, and which of them builds a template that is asked for by its name alone. It lives as
/// long as the process: layouts are the same for every player.
class LayoutRegistry {
public:
    static LayoutRegistry& get();

    void prepareUI(std::map<std::string, LayoutDocument> documents);
    std::shared_ptr<const LayoutDocument> document(const std::string& layout) const;
    /// Sorted by name.
    std::vector<std::string> layouts() const;

    /// Empty when no layout is known to have that template.
    std::string layoutOf(const std::string& templateName) const;

    /// Templates share one name space, and the layout that was prepared last has a name, unless a shared one has it.
    void claimTemplates(const std::string& layout, const LayoutDocument& document);
    /// The layouts that the whole game builds from: a screen's template of the same name must not replace theirs.
    void share(const std::vector<std::string>& layouts) { shared_ = {layouts.begin(), layouts.end()}; }

private:
    std::map<std::string, std::shared_ptr<const LayoutDocument>> globalUIData;
    std::map<std::string, std::string> globalUILink;
    std::set<std::string> shared_;
};

} // namespace zizod
