#pragma once

#include "ui/layout/layout_document.h"

#include <set>

namespace zizod {

/// A C++ class and the header that declares it; a view class of the same layout needs no header.
struct FieldType {
    std::string name, header;

    bool operator==(const FieldType&) const = default;
};

/// What the generator knows of one view class.
struct ViewModel {
    FieldType base;

    /// What it can build by itself: "" for the layout's body, or a template and its variants. A container that only
    /// occurs inside another has none.
    std::vector<std::string> sources;

    /// By the names of the children.
    std::map<std::string, FieldType> fields;

    /// The fields that every container of the class has a child for.
    std::set<std::string> required;
};

/// The view classes of a layout by name. Containers whose names give the same class share it, with the fields of all.
/// Throws when a layout can't be turned into C++.
std::map<std::string, ViewModel> viewsOf(const std::string& layout, const LayoutDocument& document);

/// Whether a node of this kind is built, or is a piece of one that is, such as a key frame.
bool isKnownKind(const std::string& kind);

/// A name as C++ allows it: what is no letter or digit becomes a low line, and so "class" is "class_".
std::string identifier(std::string name);

} // namespace zizod
