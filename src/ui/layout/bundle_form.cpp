/*
 * Turns layout bundles into a generic tree of values and back. Writing walks the nodes with a
 * family of `valueOf` functions that call each other; reading goes through one `BundleReader`,
 * which rebuilds the nodes and counts what they cost. The reader is shared by all layouts of a
 * bundle, so its limits hold for their sum. Input that passes a limit or lacks its layouts ends in
 * `BadDocument`.
 */
#include "ui/layout/bundle_form.h"

#include "base/text.h"
#include "platform/bad_document.h"

namespace zizod {
namespace {

// Declared ahead because lists hold nodes and nodes hold lists, so the two functions call each
// other.
Value valueOf(const Node& node);

/// The sets of a display group are lists within a list.
Value valueOf(const std::vector<Node>& nodes) {
    Value::Items items;
    // A "status" node is written as the bare list of its "ui" nodes, without its kind. The reader
    // makes a "status" node of each list that it finds in a node's place.
    for (const Node& node : nodes) items.push_back(node.kind() == "status" ? valueOf(node.list("ui")) : valueOf(node));
    return Value::list(std::move(items));
}

Value valueOf(const Node& node) {
    // The kind travels as the member "elementName", which the reader takes out again and doesn't
    // keep as an attribute.
    Value::Members members = {{"elementName", node.kind()}};
    for (const Node::Attribute& attribute : node.attributes()) members.emplace_back(attribute.name, attribute.text);
    for (const Node::Member& member : node.members())
        members.emplace_back(member.name, member.isList ? valueOf(member.nodes) : valueOf(member.nodes.front()));
    // A member that isn't a list must hold a node, as its first one is taken without a check.
    return Value::map(std::move(members));
}

Value valueOf(const LayoutDocument& document) {
    Value links = Value::list();
    // A template without a root is written with an empty "ds", and the reader then leaves its root
    // unset.
    for (const auto& [name, root] : document.templates)
        links.push(Value::map({{"elementName", "link"}, {"name", name}, {"ds", root ? valueOf(*root) : Value()}}));
    return Value::map({{"ui", valueOf(document.body)},
                       {"texturepack", valueOf(document.texturepack)},
                       {"link", links},
                       {"width", numberText(document.width)},
                       {"height", numberText(document.height)}});
}

Value valueOf(const std::map<std::string, std::string>& texts) {
    return Value::map(Value::Members(texts.begin(), texts.end()));
}

std::map<std::string, std::string> textsOf(const Value& object) {
    std::map<std::string, std::string> texts;
    for (const auto& [name, text] : object.members()) texts[name] = text.text();
    return texts;
}

/// Reads the layouts of one bundle. Objects of the wire format may be referred to many times, and one number may ask
/// for a long frame table, so a few bytes could stand for more than any memory holds: all amounts are bounded.
class BundleReader {
public:
    LayoutDocument document(const Value& entry, std::string name) {
        // The name is kept for the messages of errors that are found deep inside the nodes.
        name_ = std::move(name);
        const Value& json = entry["json"];
        if (!json.isMap()) throw BadDocument(name_, "there is no layout in its entry");

        LayoutDocument result;
        result.body = nodes(json["ui"], 0);
        result.texturepack = node(json["texturepack"], 0);
        result.width = toNumber(json["width"].toText());
        result.height = toNumber(json["height"].toText());
        for (const Value& link : json["link"].items()) {
            // The cost is booked before the test, so entries that are skipped count towards the
            // limit too.
            spend(link["name"].text().size());
            if (link["elementName"].text() != "link") continue;
            result.templates.push_back({link["name"].text(), {}});
            if (link["ds"].isMap()) result.templates.back().root = node(link["ds"], 0);
        }
        for (const auto& [id, rows] : entry["tween"].members()) result.tweens[toWhole(id)] = table(rows);
        return result;
    }

private:
    static constexpr size_t MOST_ATTRIBUTES = 200;

    // Books one entry with its text and refuses when the sum or the depth is too great. The limit
    // is 67,108,864 bytes, so 838,860 entries without text still pass and the next one is refused.
    // An object that is referred to many times is booked at each visit, since each visit makes
    // another copy of it.
    void spend(size_t textBytes, int depth = 0) {
        constexpr size_t BYTES_PER_ENTRY = 80, MOST_BYTES = 64 << 20;
        constexpr int DEEPEST = 100;
        spent_ += BYTES_PER_ENTRY + textBytes;
        refuseIf(spent_ > MOST_BYTES || depth > DEEPEST);
    }

    /// Building a node makes tables as long as these numbers say.
    void spendRows(const Node& node) {
        constexpr size_t MOST_ROWS = 4'000'000;
        // Clamping keeps a negative number from lowering the sum and a huge one from overflowing
        // it. A node with `frameCount` 30 and `index` 2, and neither of the others, adds 32 rows.
        for (const char* length : {"frameCount", "i", "index", "layerIndex"})
            rows_ += std::clamp(node.whole(length), 0, MOST_FRAMES);
        refuseIf(rows_ > MOST_ROWS);
    }

    void refuseIf(bool tooMuch) const {
        if (tooMuch) throw BadDocument(name_, "it is too large or nested too deeply");
    }

    // The items of a list get the depth that is passed in; `node` adds the 1 when it goes down a
    // level.
    std::vector<Node> nodes(const Value& list, int depth) {
        std::vector<Node> result;
        result.reserve(list.items().size());
        for (const Value& item : list.items()) result.push_back(node(item, depth));
        return result;
    }

    Node node(const Value& value, int depth) {
        Node result(value.isList() ? "status" : value["elementName"].text());
        // This runs before any child is read, so the recursion stops at the depth limit instead of
        // using up the stack.
        spend(result.kind().size(), depth);
        refuseIf(value.members().size() > MOST_ATTRIBUTES);
        if (value.isList()) result.setList("ui", nodes(value, depth + 1));
        for (const auto& [name, member] : value.members()) {
            spend(name.size() + member.text().size());
            if (member.isList())
                result.setList(name, nodes(member, depth + 1));
            else if (member.isMap())
                result.setMember(name, node(member, depth + 1));
            else if (!member.isNone() && name != "elementName")
                result.set(name, member.toText());
        }
        // The lengths are read from the finished node, so its attributes must all be set by now.
        spendRows(result);
        return result;
    }

    FrameTable table(const Value& rows) {
        FrameTable result;
        for (const Value& numbers : rows.items()) {
            spend(0);
            auto& row = result.emplace_back();
            // An entry that isn't a list stays as a row without values, so the rows after it keep
            // their places.
            if (!numbers.isList()) continue;
            row = FRAME_AT_REST;
            // Each number falls back to that of the frame at rest: a row with two numbers replaces
            // the first two and keeps the rest.
            for (size_t i = 0; i < row->size(); ++i) (*row)[i] = numbers[i].number((*row)[i]);
        }
        return result;
    }

    std::string name_;
    // These sums run on from one layout to the next and are never reset.
    size_t spent_ = 0, rows_ = 0;
};

} // namespace

Value writeBundleForm(const LayoutBundle& bundle) {
    Value uis = Value::map();
    for (const auto& [name, document] : bundle.uis) uis.set(name, Value::map({{"json", valueOf(document)}}));
    return Value::map({{"uis", uis}, {"particles", valueOf(bundle.particles)}, {"bmfs", valueOf(bundle.bmfs)}});
}

LayoutBundle readBundleForm(const Value& bundle, const std::string& name) {
    if (!bundle["uis"].isMap()) throw BadDocument(name, "it holds no layouts");
    LayoutBundle result{{}, textsOf(bundle["particles"]), textsOf(bundle["bmfs"])};
    BundleReader reader;
    for (const auto& [layout, entry] : bundle["uis"].members())
        result.uis[layout] = reader.document(entry, name + ", layout " + layout);
    return result;
}

} // namespace zizod
