#pragma once

#include <map>
#include <string>
#include <vector>

#include "base/ref.h"
#include "base/text.h"

namespace zizod {

/// One element of an XML document. `text` is its own character data, without that of its children.
struct Xml : Counted {
    std::string name, text;
    std::map<std::string, std::string> attributes;
    std::vector<Ref<Xml>> children;
    int line = 0; ///< Where it starts in its file, for error messages.

    /// The attribute's text, or `otherwise` when there is none.
    std::string attribute(const std::string& key, const std::string& otherwise = "") const;

    /// The attribute as a number, or `otherwise` when it is missing or no finite number.
    double number(const std::string& key, double otherwise = 0) const;

    /// The first child of that name, or none.
    Ref<Xml> child(const std::string& childName) const;
};

/// The root element. Throws `BadDocument`, which tells `name` and the place, when the text is broken or too deep.
Ref<Xml> readXml(const Bytes& text, const std::string& name = "XML");

} // namespace zizod
