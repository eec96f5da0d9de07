/*
 * Turns a description into bones, slots, attachments and animations, and works out the value of an
 * animation line at a given time. Names are resolved to indices while reading, so bones come
 * before slots and both before animations. Attachments are added when a slot or a key first names
 * them. Any fault throws from deep inside with the place it was found, and the outermost call logs
 * it and returns an empty reference instead of a half-read figure.
 */
#include "display/skeleton_data.h"

#include "base/log.h"
#include "display/description_words.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

namespace zizod {
namespace {

using Line = SkeletonData::Line;
using Curve = SkeletonData::Curve;

// Maps the share of time between two keys to the share of the change. At 0.5, `in` gives 0.25,
// `out` 0.75 and `inOut` 0.5; `step` stays at 0, which holds the earlier key's value until the
// next one is reached.
double curved(Curve curve, double share) {
    switch (curve) {
    case Curve::linear: break;
    case Curve::in: return share * share;
    case Curve::out: return share * (2 - share);
    case Curve::inOut: return share * share * (3 - 2 * share);
    case Curve::step: return 0;
    }
    return share;
}

/// Reads one description, and knows at each moment where in it it is.
class SkeletonReader {
public:
    // Description and atlas are kept as references, so they must outlive the reader, which lives
    // for a single call.
    SkeletonReader(const Value& description, const Atlas& atlas, double scale)
        : description_(description), atlas_(atlas), scale_(scale) {}

    Ref<SkeletonData> read() {
        data_->width = description_["width"].number() * scale_;
        data_->height = description_["height"].number() * scale_;
        for (const Value& bone : description_["bones"].items()) readBone(bone);
        if (data_->bones.empty()) refuse("there must be at least one bone");
        for (const Value& slot : description_["slots"].items()) readSlot(slot);
        for (const auto& [name, animation] : description_["animations"].members()) readAnimation(name, animation);
        return data_;
    }

private:
    // The message starts with `place_`, so each reading method sets that before it can fail.
    [[noreturn]] void refuse(const std::string& fault) const { throw std::runtime_error(place_ + ": " + fault); }

    template<class Item> int indexIn(const std::vector<Item>& items, const std::string& name, const char* kind) const {
        // With duplicate names the first one is found.
        const auto found = std::ranges::find(items, name, &Item::name);
        if (found == items.end()) refuse(std::string("there is no ") + kind + " \"" + name + "\"");
        return static_cast<int>(found - items.begin());
    }

    void readBone(const Value& bone) {
        place_ = "bone " + bone["name"].text();
        // The parent is looked up before this bone joins the list, so a bone can't name itself or
        // a later one. That rules out cycles and lets the skeleton compute its matrices in one
        // pass.
        data_->bones.push_back(
            {bone["name"].text(),
             bone.has("parent") ? indexIn(data_->bones, bone["parent"].text(), "earlier bone") : -1,
             {bone["x"].number() * scale_, bone["y"].number() * scale_, radians(bone["rotation"].number()),
              bone["scaleX"].number(1), bone["scaleY"].number(1)}});
    }

    void readSlot(const Value& slot) {
        place_ = "slot " + slot["name"].text();
        const auto colour = colourNamed(slot.has("colour") ? slot["colour"].text() : "#ffffff");
        const auto blend = blendNamed(slot.has("blend") ? slot["blend"].text() : "normal");
        if (!colour) refuse("a colour is written #rrggbb");
        if (!blend) refuse("there is no such blend mode");
        data_->slots.push_back({slot["name"].text(), indexIn(data_->bones, slot["bone"].text(), "bone"),
                                attachment(slot["attachment"].text()), *colour, slot["alpha"].number(1), *blend});
    }

    /// Its index; -1 for no name.
    int attachment(const std::string& name) {
        auto& all = data_->attachments;
        if (name.empty()) return -1;
        // A name that is used again shares its first entry, so one picture isn't listed twice
        // under the same name.
        if (std::ranges::count(all, name, &SkeletonData::Attachment::name)) return indexIn(all, name, "attachment");
        const Value& listed = description_["attachments"][name];
        // An attachment needs no entry of its own: its name then serves as the picture's name, and
        // the texture gives the size.
        const std::string picture = listed.has("picture") ? listed["picture"].text() : name;
        const Ref<Texture> texture = atlas_.texture(picture);
        if (!texture) refuse("the atlas has no picture \"" + picture + "\"");
        // Offsets and size are combined in the description's units and then scaled together. At
        // scale 0.5, a width of 40 at x 10 becomes 20 wide, centred at x 5.
        all.push_back(
            {name, texture,
             Matrix::placing({listed["x"].number(), listed["y"].number()}, radians(listed["rotation"].number()),
                             listed["width"].number(texture->width()), listed["height"].number(texture->height()))
                 .then(Matrix::scaling(scale_, scale_))});
        return static_cast<int>(all.size()) - 1;
    }

    void readAnimation(const std::string& name, const Value& source) {
        static const std::map<std::string, Line::Kind> ofBones = {{"x", Line::x},
                                                                  {"y", Line::y},
                                                                  {"rotation", Line::rotation},
                                                                  {"scaleX", Line::scaleX},
                                                                  {"scaleY", Line::scaleY}};
        static const std::map<std::string, Line::Kind> ofSlots = {{"alpha", Line::alpha},
                                                                  {"attachment", Line::attachment}};
        SkeletonData::Animation& animation = data_->animations[name];
        // Serves bones and slots alike: `kind` names the section when an "s" is added, and also
        // appears in the messages.
        const auto readLines = [&](const char* kind, const auto& owners, const auto& kinds) {
            for (const auto& [owner, lines] : source[std::string(kind) + "s"].members()) {
                for (const auto& [line, keys] : lines.members()) {
                    place_ = "animation " + name + ", " + line + " of " + owner;
                    if (!kinds.contains(line)) refuse(std::string("a ") + kind + " has no such line");
                    animation.lines.push_back(readLine(kinds.at(line), indexIn(owners, owner, kind), keys));
                    // Taking the last key is allowed because `readLine` refuses a line without
                    // keys, and its time is the latest because times can't fall.
                    animation.duration = std::max(animation.duration, animation.lines.back().keys.back().time);
                }
            }
        };
        readLines("bone", data_->bones, ofBones);
        readLines("slot", data_->slots, ofSlots);
        // A declared duration replaces the one from the keys. If the last key is at 1.2 and the
        // duration is 2, the last values hold for the remaining 0.8. A negative one becomes 0.
        animation.duration = std::max(0.0, source["duration"].number(animation.duration));
    }

    Line readLine(Line::Kind kind, int owner, const Value& keys) {
        static const std::map<std::string, Curve> curves = {{"", Curve::linear},     {"linear", Curve::linear},
                                                            {"in", Curve::in},       {"out", Curve::out},
                                                            {"inOut", Curve::inOut}, {"step", Curve::step}};
        // Positions scale with the figure and angles turn from degrees to radians, while scales
        // and alphas stay as written.
        const double unit = kind == Line::x || kind == Line::y ? scale_ : kind == Line::rotation ? radians(1) : 1;
        Line line = {kind, owner};
        for (const Value& key : keys.items()) {
            // A literal 0 would also convert to a null pointer, which the lookup by name might
            // take, hence the explicit type.
            const Value &time = key[size_t{0}], &value = key[1];
            if (!time.isNumber() || !(kind == Line::attachment ? value.isText() : value.isNumber()))
                refuse("a key is [time, value]");
            // Equal times are accepted and make a jump, as `valueAt` goes by the later of the two.
            if (!line.keys.empty() && time.number() < line.keys.back().time) refuse("the times of keys must rise");
            if (!curves.contains(key[2].text())) refuse("there is no curve \"" + key[2].text() + "\"");
            // An index must not be blended, so an attachment key is forced to `step`, whatever
            // valid curve it names. An empty text gives -1, which shows nothing.
            if (kind == Line::attachment)
                line.keys.push_back({time.number(), 1.0 * attachment(value.text()), Curve::step});
            else
                line.keys.push_back({time.number(), value.number() * unit, curves.at(key[2].text())});
        }
        if (line.keys.empty()) refuse("it has no keys");
        return line;
    }

    const Value& description_;
    const Atlas& atlas_;
    double scale_;
    Ref<SkeletonData> data_ = make<SkeletonData>();
    std::string place_ = "bones";
};

} // namespace

double SkeletonData::Line::valueAt(double time) const {
    // Finds the first key later than `time`. Before the first key its value holds, and from the
    // last key on that one's. With keys of 10 at 0 and 20 at 1, linear, a time of 0.5 gives 15.
    // The divisor below can't be 0, because `next` is strictly later than `time` and `last` is
    // not. The line must have at least one key.
    const auto next = std::ranges::upper_bound(keys, time, {}, &Key::time);
    if (next == keys.begin()) return next->value;
    const Key& last = *(next - 1);
    if (next == keys.end()) return last.value;
    return std::lerp(last.value, next->value, curved(last.curve, (time - last.time) / (next->time - last.time)));
}

Ref<SkeletonData> SkeletonData::read(const Value& description, const Atlas& atlas, double scale,
                                     const std::string& name) {
    try {
        return SkeletonReader(description, atlas, scale).read();
    } catch (const std::runtime_error& error) {
        logLine(name + ": " + error.what());
        return {};
    }
}

} // namespace zizod
