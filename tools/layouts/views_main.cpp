// layout_views LAYOUTS OUT SOURCES: writes the view classes of all layouts into the folder OUT, as a header for each
// layout and so many source files.

#include <set>
#include <sstream>

#include "base/text.h"
#include "layout_files.h"
#include "view_model.h"

namespace zizod {
namespace {

using Views = std::map<std::string, ViewModel>;

// Backslashes go first. The other way round, the backslash put before a quote would be doubled
// itself, and the quote would end the literal.
std::string literal(const std::string& text) {
    return '"' + replaced(replaced(text, "\\", "\\\\"), "\"", "\\\"") + '"';
}

std::string banner(const std::string& source) {
    return "// Written by the build from " + source + ". Change that, not this file.\n";
}

// True only when the body is the single source; a class that templates build as well doesn't
// count.
bool isRoot(const ViewModel& view) { return view.sources == std::vector<std::string>{""}; }

// Declares a constant for each template in the root class, next to the fields of its children, so
// both share one set of names.
void declareConstants(std::ostream& out, const ViewModel& root, const LayoutDocument& document) {
    std::set<std::string> taken;
    for (const auto& [child, type] : root.fields) taken.insert(identifier(child));
    out << "\n    /// The template whose constant has this name; empty when there is none.\n"
        << "    static std::string constant(std::string_view name);\n";
    for (const auto& one : document.templates) {
        // Low lines are added until the name is free. With a child "item" and a template "item",
        // the field keeps the name and the constant becomes item_, while its value stays "item".
        std::string constant = identifier(one.name);
        while (!taken.insert(constant).second) constant += '_';
        out << "    static constexpr auto " << constant << " = " << literal(one.name) << ";\n";
    }
}

// Writes one class of the header; defineView writes the matching bodies, so a change to a
// signature here needs the same change there.
void declareView(std::ostream& out, const std::string& layout, const std::string& name, const ViewModel& view,
                 const LayoutDocument& document) {
    out << "\nclass " << name << " : public " << view.base.name << " {\npublic:\n"
        << "    static constexpr auto LAYOUT = " << literal(layout) << ";\n";
    // Only a class with a source can build itself. Its default constructor takes the first source
    // and hands it on to the constructor for variants.
    if (!view.sources.empty())
        out << "    static constexpr auto TEMPLATE = " << literal(view.sources.front()) << ";\n\n"
            << "    " << name << "() : " << name << "(TEMPLATE) {}\n"
            << "    explicit " << name << "(std::string_view variant);\n";
    // This constructor builds nothing, and the create function uses it. The destructor is only
    // declared here and defaulted in the source file, where the view classes that the fields refer
    // to are complete.
    out << "    explicit " << name << "(Unbuilt);\n    ~" << name << "() override;\n\n";
    // A child may be called like a type, for example "List" of type List. Inside the class that
    // name would then mean the field, so the type is written with its namespace.
    for (const auto& [child, type] : view.fields)
        out << "    Ref<" << (view.fields.contains(type.name) ? "zizod::" : "") << type.name << "> "
            << identifier(child) << ";\n";
    if (isRoot(view)) declareConstants(out, view, document);
    out << "\nprivate:\n    void bindChild(std::string_view, const Ref<DisplayObject>&) override;\n"
        << "    const char* missingChild() const override;\n};\n";
}

// The headers pass through a set, so that each is included once and in a stable order.
std::string headerOf(const std::string& layout, const Views& views, const LayoutDocument& document) {
    std::set<std::string> headers;
    for (const auto& [name, view] : views) {
        headers.insert(view.base.header);
        for (const auto& [child, type] : view.fields) headers.insert(type.header);
    }
    // View classes of this layout carry an empty header, as they are declared in this very file.
    headers.erase("");

    std::ostringstream out;
    out << banner("data/layouts/" + layoutId(layout) + ".xml") << "#pragma once\n\n";
    for (const std::string& header : headers) out << "#include " << literal(header) << '\n';
    out << "\nnamespace zizod {\n\n";
    // All classes are declared ahead, since a field may refer to a class that comes later in the
    // order of names.
    for (const auto& [name, view] : views) out << "class " << name << ";\n";
    for (const auto& [name, view] : views) declareView(out, layout, name, view, document);
    out << "\n} // namespace zizod\n";
    return out.str();
}

// Writes the bodies for one class, and a free create function that the table refers to by name.
void defineView(std::ostream& out, const std::string& name, const ViewModel& view, const LayoutDocument& document) {
    const std::string constructor = name + "::" + name;
    out << '\n' << constructor << "(Unbuilt) {}\n" << name << "::~" << name << "() = default;\n";
    if (!view.sources.empty()) out << constructor << "(std::string_view variant) { buildFrom(LAYOUT, variant); }\n";
    // The parameters end in a low line so that they don't hide a field called "name" or "child".
    // They may be unused, because a body without named children gives a class without fields.
    out << "Ref<UISprite> create" << name << "() { return make<" << name << ">(Unbuilt{}); }\n"
        << "void " << name << "::bindChild([[maybe_unused]] std::string_view name_, "
        << "[[maybe_unused]] const Ref<DisplayObject>& child_) {\n";
    // The comparison uses the name as the layout has it, the member its C++ form: a child "class"
    // is matched as "class" and stored in class_.
    for (const auto& [child, type] : view.fields)
        out << "    if (name_ == " << literal(child) << ") return storeChild(" << identifier(child) << ", child_);\n";
    out << "}\nconst char* " << name << "::missingChild() const {\n";
    // Gives the name of the first required child that is unset, or null. Fields that only some
    // containers of the class have are left out, as their absence is no fault.
    for (const std::string& child : view.required)
        out << "    if (!" << identifier(child) << ") return " << literal(child) << ";\n";
    out << "    return nullptr;\n}\n";
    if (!isRoot(view)) return;
    // The closing empty string also keeps the array from having no elements when the layout has no
    // templates.
    out << "std::string " << name << "::constant(std::string_view name) {\n    static constexpr const char* all[] = {";
    for (const auto& one : document.templates) out << literal(one.name) << ", ";
    out << "\"\"};\n    return templateOfConstant(all, name);\n}\n";
}

// One JSON object on a line of its own; the template is null for a class that can't build itself.
std::string listingOf(const std::string& layout, const std::string& name, const ViewModel& view) {
    std::vector<std::string> fields;
    for (const auto& [child, type] : view.fields)
        fields.push_back("[" + literal(child) + ", " + literal(type.name) + "]");
    return "{\"class\": " + literal(name) + ", \"layout\": " + literal(layout) +
           ", \"template\": " + (view.sources.empty() ? "null" : literal(view.sources.front())) + ", \"fields\": [" +
           join(fields, ", ") + "]}\n";
}

/// Gathers what the files that span several layouts hold, and writes them in the end.
class Output {
public:
    // The count must be at least 1, since add divides by it; main checks that.
    Output(Path folder, size_t sourceCount) : folder_(std::move(folder)), sources_(sourceCount) {}

    // Writes the layout's header at once, but only collects its code, because one source file
    // holds several layouts.
    void add(const std::string& layout, const LayoutDocument& document) {
        const Views views = viewsOf(layout, document);
        const std::string header = "ui" + layoutId(layout) + ".h";
        writeIfChanged(folder_ / header, headerOf(layout, views, document));

        // A layout stays in its source file when others come and go.
        Source& source = sources_[std::hash<std::string>()(layout) % sources_.size()];
        source.includes << "#include \"views/" << header << "\"\n";
        for (const auto& [name, view] : views) {
            defineView(source.code, name, view, document);
            listing_ += listingOf(layout, name, view);
            classes_.insert(name);
        }
        // "114.ui" gives UI_114 with the value "114.ui"; layouts whose names don't begin with a
        // digit get no constant.
        if (std::isdigit(layout.front()))
            constants_ += "constexpr auto UI_" + layoutId(layout) + " = " + literal(layout) + ";\n";
    }

    // To be called once, after the last add. Source files that received no layout are written too,
    // so the set of files depends on the count alone.
    void finish() {
        for (size_t i = 0; i < sources_.size(); ++i)
            write("views" + std::to_string(i + 1) + ".cpp",
                  sources_[i].includes.str() + "#include \"ui/builder/view_classes.h\"\n", sources_[i].code.str());
        write("table.cpp", "#include \"ui/builder/view_classes.h\"\n", table());
        write("ui_const.h", "#pragma once\n", "namespace UIConst {\n" + constants_ + "}\n");
        // A raw string holds the quotes and backslashes of the JSON without further escapes.
        write("listing.h", "#pragma once\n", "constexpr auto VIEW_LISTING = R\"views(" + listing_ + ")views\";\n");
    }

private:
    struct Source {
        std::ostringstream includes, code;
    };

    // The create functions are declared right here, which spares the table the headers of all
    // layouts. The declarations must match what defineView writes.
    std::string table() const {
        std::string makers, rows;
        for (const std::string& name : classes_) {
            makers += "Ref<UISprite> create" + name + "();\n";
            rows += "        {" + literal(name) + ", create" + name + "},\n";
        }
        return makers + "\nstd::span<const ViewClass> allViewClasses() {\n" +
               "    static const std::vector<ViewClass> all = {\n" + rows + "    };\n    return all;\n}\n";
    }

    // What is passed as top stands before the namespace, since includes must not end up inside it.
    void write(const std::string& file, const std::string& top, const std::string& code) const {
        writeIfChanged(folder_ / file,
                       banner("data/layouts/") + top + "\nnamespace zizod {\n" + code + "} // namespace zizod\n");
    }

    Path folder_;
    std::vector<Source> sources_;
    std::set<std::string> classes_;
    std::string constants_, listing_;
};

} // namespace
} // namespace zizod

int main(int count, char** arguments) {
    using namespace zizod;
    return runTool([&] {
        // The program's own name counts as well, hence 4 for three arguments.
        if (count != 4 || toWhole(arguments[3]) < 1)
            throw std::runtime_error("usage: layout_views LAYOUTS OUT SOURCES");
        Output output(arguments[2], toWhole(arguments[3]));
        // All layouts are read before the first header is written, so one that can't be read
        // leaves the folder as it was.
        for (const auto& [layout, document] : readLayouts(arguments[1])) output.add(layout, document);
        output.finish();
    });
}
