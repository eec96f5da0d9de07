// layout_check LAYOUTS RESOURCES SOURCES: names every picture, font, particle system, figure and template that a
// layout or the code asks for and nobody has. Ends with a failure when there is any.

#include <iostream>
#include <regex>
#include <set>

#include "layout_files.h"
#include "platform/xml.h"
#include "view_model.h"

namespace zizod {
namespace {

using Names = std::set<std::string, std::less<>>;

// Gathers faults instead of stopping at the first, so one run names them all. The templates and
// the faults belong to the whole run; where_, lists_ and pictures_ describe the layout at hand and
// are set anew for each. As a set, the faults come out sorted, and the same fault in the same
// place is named once.
class Checker {
public:
    // All templates are gathered before any check, because a layout may use one that another
    // layout defines.
    Checker(Layouts layouts, Path resources) : layouts_(std::move(layouts)), resources_(std::move(resources)) {
        for (const auto& [layout, document] : layouts_)
            for (const auto& one : document.templates) templates_.insert(one.name);
    }

    void checkLayouts() {
        for (const auto& [layout, document] : layouts_) {
            where_ = layoutId(layout) + ".xml";
            lists_ = &document.texturepack;
            // Has to follow lists_, which it reads, and come before the fonts and nodes, which
            // look names up in pictures_.
            gatherPictures();
            for (const std::string& font : lists_->entries("bmfs")) {
                needFile("bmf/" + font + ".fnt");
                need(pictures_.contains(font), "the sheet of the font \"" + font + "\" is in none of its atlases");
            }
            document.forEachNode([this](const Node& node) { check(node); });
        }
    }

    /// Only names that stand whole in a call can be checked; those of view classes are the compiler's business.
    void checkSources(const Path& folder) {
        // The quote must be followed by a comma or a bracket, so createUI("tip") is checked and
        // createUI("tip" + id) is passed over. "ByLink" stands for any function whose name ends
        // that way.
        const std::regex call(R"re((?:createUI|playOnce|AnimationUtils::getAnimation|ByLink)\("([^"]+)"[,)])re");
        for (const auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
            if (entry.path().extension() != ".cpp") continue;
            where_ = entry.path().lexically_relative(folder);
            // Kept in a variable because the matches point into this text.
            const Bytes code = files::read(entry.path()).value_or("");
            for (std::sregex_iterator match(code.begin(), code.end(), call), end; match != end; ++match)
                needTemplate(match->str(1));
        }
    }

    const Names& faults() const { return faults_; }

private:
    void check(const Node& node) {
        const std::string& kind = node.kind();
        need(isKnownKind(kind), "there is no element <" + kind + ">");
        if (kind == "image" || kind == "scale9image" || kind == "scale3image") needPicture(node.text("texture"));
        for (const std::string& frame : node.entries("textures")) needPicture(frame);
        // Only a face with a star is looked up: "anniuziti*" needs "anniuziti" in bmfs.
        if (const std::string& face = node.text("face"); face.ends_with('*'))
            needListed("bmfs", face.substr(0, face.size() - 1));
        if (node.given("template")) needTemplate(node.text("template"));
        // A particle system needs both: its id in the list, and a picture of the same name in an
        // atlas.
        if (node.given("particleId")) {
            needListed("particles", node.text("particleId"));
            needPicture(node.text("particleId"));
        }
        if (node.given("spineId")) needListed("spines", node.text("spineId"));
        if (node.given("effectId")) needListed("effects", node.text("effectId"));
    }

    // Clears first, so a picture counts only for a layout that lists its atlas itself.
    void gatherPictures() {
        pictures_.clear();
        // What follows ":jpg" is cut off with it; an entry without that mark is taken whole.
        for (const std::string& pack : lists_->entries("packs")) addAtlas("ui/" + pack.substr(0, pack.find(":jpg")));
        for (const std::string& name : lists_->entries("bg")) addAtlas(name.starts_with("bg2_") ? "bg2/bg2" : "bg/bg");
        for (const std::string& id : lists_->entries("effects")) addAtlas("effect/" + id);
        for (const std::string& id : lists_->entries("spines")) needFile("spine/" + id + ".json");
        for (const std::string& id : lists_->entries("particles")) {
            needFile("particle/" + id + ".xml");
            // All particle systems share this atlas, and the set drops the names that come in
            // again.
            addAtlas("particle/particle");
        }
    }

    void addAtlas(const std::string& name) {
        // The missing file is already noted by needFile. Its pictures stay unknown, so each use of
        // them is named as well.
        if (!needFile(name + ".xml")) return;
        const Ref<Xml> atlas = readXml(*files::read(resources_ / (name + ".xml")), name + ".xml");
        for (const Ref<Xml>& part : atlas->children) pictures_.insert(part->attribute("name"));
    }

    // Atlases are searched by the simple name, while the message shows the path as the layout has
    // it.
    void needPicture(const std::string& path) {
        need(pictures_.contains(getSimpleTextureName(path)), "the picture \"" + path + "\" is in none of its atlases");
    }

    void needListed(const std::string& list, const std::string& entry) {
        need(std::ranges::count(lists_->entries(list), entry), "\"" + entry + "\" is used but not listed in " + list);
    }

    void needTemplate(const std::string& name) {
        need(templates_.contains(name), "no layout has the template \"" + name + "\"");
    }

    bool needFile(const std::string& file) { return need(files::exists(resources_ / file), file + " is missing"); }

    // Hands the condition back, so that a caller such as addAtlas can stop where going on makes no
    // sense.
    bool need(bool holds, const std::string& otherwise) {
        if (!holds) faults_.insert(where_ + ": " + otherwise);
        return holds;
    }

    Layouts layouts_;
    Path resources_;
    Names templates_, pictures_, faults_;
    std::string where_;
    // Points into layouts_, which therefore must not change during the checks. It is null until
    // checkLayouts sets it; checkSources looks up templates alone and doesn't need it.
    const Node* lists_ = nullptr;
};

} // namespace
} // namespace zizod

int main(int count, char** arguments) {
    using namespace zizod;
    return runTool([&] {
        // The program's own name counts too, so three arguments make 4.
        if (count != 4) throw std::runtime_error("usage: layout_check LAYOUTS RESOURCES SOURCES");
        Checker checker(readLayouts(arguments[1]), arguments[2]);
        checker.checkLayouts();
        checker.checkSources(arguments[3]);
        // The faults are written out before the throw, which carries just a summary.
        for (const std::string& fault : checker.faults()) std::cerr << fault << '\n';
        if (!checker.faults().empty()) throw std::runtime_error("the layouts ask for what nobody has");
    });
}
