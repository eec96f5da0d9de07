/*
 * Has pugixml parse a whole document and copies the result into `Xml` elements, which outlive the
 * parser. One `Copier` walks the tree once in reading order, because its line count only moves
 * forward.
 */
#include "platform/xml.h"

#include <charconv>
#include <cmath>
#include <pugixml.hpp>

#include "platform/bad_document.h"

namespace zizod {
namespace {

constexpr int DEEPEST_ELEMENT = 200;
constexpr size_t LARGEST_DOCUMENT = 64 << 20;

/// Copies a parsed document in reading order, counting lines on the way.
struct Copier {
    std::string_view text;
    const std::string& name;
    size_t offset = 0;
    int line = 1;

    // Calls itself for each level of elements, so the depth limit also bounds the stack; the root
    // is level 1, and level 201 throws.
    Ref<Xml> copy(pugi::xml_node node, int depth) {
        moveTo(node.offset_debug());
        if (depth > DEEPEST_ELEMENT) throw BadDocument(name, text, offset, "nested too deeply");
        auto element = make<Xml>();
        element->name = node.name();
        element->line = line;
        // Of attributes with the same name the last one stays.
        for (auto attribute : node.attributes()) element->attributes[attribute.name()] = attribute.value();
        for (auto child : node.children()) {
            if (child.type() == pugi::node_element)
                element->children.push_back(copy(child, depth + 1));
            else
                element->text += child.value();
        }
        return element;
    }

    void moveTo(size_t next) {
        // Clamping keeps the count from running backwards or past the end. Only the stretch since
        // the last element is searched for newlines, so no part of the text is counted twice.
        next = std::clamp(next, offset, text.size());
        line += static_cast<int>(std::count(text.begin() + offset, text.begin() + next, '\n'));
        offset = next;
    }
};

} // namespace

std::string Xml::attribute(const std::string& key, const std::string& otherwise) const {
    const auto found = attributes.find(key);
    return found == attributes.end() ? otherwise : found->second;
}

double Xml::number(const std::string& key, double otherwise) const {
    const std::string digits = attribute(key);
    double value = otherwise;
    // Reads the number at the start and ignores the rest, so "12px" gives 12. Without digits, or
    // out of range, `value` stays at `otherwise`; "inf" does parse, hence the test below.
    std::from_chars(digits.data(), digits.data() + digits.size(), value);
    return std::isfinite(value) ? value : otherwise;
}

Ref<Xml> Xml::child(const std::string& childName) const {
    for (const auto& one : children)
        if (one->name == childName) return one;
    return {};
}

Ref<Xml> readXml(const Bytes& text, const std::string& name) {
    if (text.size() > LARGEST_DOCUMENT) throw BadDocument(name, "too large");
    pugi::xml_document document;
    const auto result = document.load_buffer(text.data(), text.size(), pugi::parse_default, pugi::encoding_utf8);
    if (!result) throw BadDocument(name, text, result.offset, result.description());
    return Copier{text, name}.copy(document.document_element(), 1);
}

} // namespace zizod
