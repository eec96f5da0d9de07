#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace zizod {

/// One element of a layout: its kind, its attributes and the nodes nested in it. Every build reads the same nodes;
/// nobody changes them once the layout is read.
class Node {
public:
    /// Attributes are texts; the number in each is read once, here, and not at every build.
    struct Attribute {
        std::string name, text;
        double number = 0;
    };

    /// Nested nodes under one name, such as the children "ui" of a container or the "bg" of a list.
    struct Member {
        std::string name;
        bool isList = false;
        std::vector<Node> nodes;
    };

    explicit Node(std::string kind = "") : kind_(std::move(kind)) {}

    const std::string& kind() const { return kind_; }
    const std::vector<Attribute>& attributes() const { return attributes_; }
    const std::vector<Member>& members() const { return members_; }

    /// The attribute is there, though it may be empty.
    bool has(std::string_view name) const { return find(name); }

    /// The attribute if it is there and not empty.
    const Attribute* given(std::string_view name) const {
        const Attribute* attribute = find(name);
        return attribute && !attribute->text.empty() ? attribute : nullptr;
    }

    double number(std::string_view name, double otherwise = 0) const {
        const Attribute* attribute = given(name);
        return attribute ? attribute->number : otherwise;
    }

    const std::string& text(std::string_view name) const;
    int whole(std::string_view name, int otherwise = 0) const;
    uint32_t colour(std::string_view name) const;
    bool flag(std::string_view name) const { return text(name) == "true"; }

    /// The entries of an attribute that is a list separated by ";", without the empty ones.
    std::vector<std::string> entries(std::string_view name) const;

    /// The nodes of a member; none when it is missing.
    const std::vector<Node>& list(std::string_view name) const;
    const Node* member(std::string_view name) const;

    void set(std::string name, std::string text);
    void setMember(std::string name, Node node);
    void setList(std::string name, std::vector<Node> nodes);

    /// Calls `visit` for this node and for every node below it.
    template<class Visit> void forEach(const Visit& visit) const {
        visit(*this);
        for (const Member& one : members_)
            for (const Node& node : one.nodes) node.forEach(visit);
    }

private:
    const Attribute* find(std::string_view name) const {
        for (const Attribute& attribute : attributes_)
            if (attribute.name == name) return &attribute;
        return nullptr;
    }

    std::string kind_;
    std::vector<Attribute> attributes_;
    std::vector<Member> members_;
};

/// The texture that a path names: "101/panel.png" is "panel"; a path without a dot is the name itself.
std::string_view getSimpleTextureName(std::string_view path);

} // namespace zizod
