#pragma once

#include <map>

#include "ui/layout/frame_table.h"
#include "ui/layout/node.h"

namespace zizod {

/// A layout as the parser reads it, whether it came from the bundle or from an editor file.
struct LayoutDocument {
    /// A sub-tree that code builds by name, as often as it likes.
    struct Template {
        std::string name;
        std::optional<Node> root;
    };

    std::vector<Node> body;
    Node texturepack{"texturepack"};

    /// The size that the body was drawn for, in design units; 0 when the layout doesn't say.
    double width = 0, height = 0;

    std::vector<Template> templates;

    /// Frame tables that the bundle brings ready, by the `fid` of their tweens.
    std::map<int, FrameTable> tweens;

    /// Calls `visit` for every node of the body and of the templates.
    template<class Visit> void forEachNode(const Visit& visit) const {
        for (const Node& node : body) node.forEach(visit);
        for (const Template& one : templates)
            if (one.root) one.root->forEach(visit);
    }
};

/// "UI114" for "114.ui": the view class of a layout's root, with which the names of its other view classes begin.
std::string getUIClassPrefix(std::string_view layout);

/// The view class of a container node; empty when it has none.
std::string getUIClassName(std::string_view layout, const Node& container);

/// A template's name as it stands in class and constant names: every dot is a low line.
std::string withoutDots(std::string name);

} // namespace zizod
