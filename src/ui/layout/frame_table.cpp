/*
 * Builds frame-by-frame tables for object tweens and moving clips. Both table functions turn their
 * nodes into rows, feed them to a KeyFrames in layout order, and let `finish` lengthen the table
 * and fill the gaps between neighbouring keys.
 */
#include "ui/layout/frame_table.h"

#include <stdexcept>

#include "base/text.h"
#include "ui/layout/node.h"

namespace zizod {
namespace {

/// Collects key frames in the order of the layout and makes the table of all frames from them.
template<size_t Size> class KeyFrames {
public:
    using Data = std::optional<std::array<double, Size>>;

    /// Layouts count frames from 1.
    void add(int number, const Data& data) {
        // A key without a number reads as 0 and is dropped here too.
        if (number < 1) return;
        // The count is checked before the table grows, so an absurd frame number throws instead of
        // claiming memory.
        if (int(table_.size()) < number) table_.resize(checkedFrameCount(number));
        table_[number - 1] = data;
        keys_.push_back({number - 1, data});
    }

    std::vector<Data> finish(int frameCount, bool inBetween) {
        // The last row is repeated on the final frame, so that filling in holds it until then. It
        // is copied first, because `add` may resize the table and leave a reference to its row
        // dangling.
        if (!table_.empty() && int(table_.size()) < frameCount) add(frameCount, Data(table_.back()));
        for (size_t i = 1; inBetween && i < keys_.size(); ++i) fillBetween(keys_[i - 1], keys_[i]);
        return std::move(table_);
    }

private:
    struct Key {
        int frame;
        Data data;
    };

    // From x = 0 on frame 1 to x = 8 on frame 5 the gap is 4, and frames 2 to 4 get 2, 4 and 6.
    // Before an empty key the row is held; after one the frames stay empty.
    void fillBetween(const Key& from, const Key& to) {
        const int gap = to.frame - from.frame;
        for (int step = 1; step < gap; ++step) {
            Data& data = table_[from.frame + step] = from.data;
            if (!from.data || !to.data) continue;
            for (size_t i = 0; i < Size; ++i) (*data)[i] += ((*to.data)[i] - (*from.data)[i]) / gap * step;
        }
    }

    std::vector<Data> table_;
    std::vector<Key> keys_;
};

std::optional<FrameRow> longRow(const Node& key, double factor) {
    if (key.flag("empty")) return {};
    return FrameRow{key.number("x") * factor, key.number("y") * factor, key.number("scaleX", 1),
                    key.number("scaleY", 1),  key.number("skewX"),      key.number("skewY"),
                    key.number("alpha", 1)};
}

/// Numbers that a key frame leaves out are those of an object at rest.
std::optional<FrameRow> shortRow(const Node& key, double factor) {
    if (key.flag("e")) return {};
    FrameRow row = FRAME_AT_REST;
    const auto numbers = split(key.text("d"), ';');
    // With a factor of 2, "10;20;;;;;0.5" gives x 20, y 40 and alpha 0.5; the empty entries keep
    // scale 1 and skew 0.
    for (size_t i = 0; i < row.size() && i < numbers.size(); ++i)
        if (!numbers[i].empty()) row[i] = toNumber(numbers[i]) * (i < 2 ? factor : 1);
    return row;
}

} // namespace

FrameTable frameTableOf(const Node& tween, double factor) {
    KeyFrames<7> keys;
    for (const Node& key : tween.list("frame")) keys.add(key.whole("index"), longRow(key, factor));
    for (const Node& key : tween.list("f")) keys.add(key.whole("i"), shortRow(key, factor));
    return keys.finish(tween.whole("frameCount"), tween.flag("tween"));
}

RectTable rectTableOf(const Node& tween, double factor) {
    KeyFrames<4> keys;
    for (const Node& key : tween.list("rect")) {
        const auto scaled = [&](const char* name) { return key.number(name) * factor; };
        const std::array rect{scaled("x"), scaled("y"), scaled("w"), scaled("h")};
        keys.add(key.whole("i"), key.flag("e") ? std::nullopt : std::optional(rect));
    }
    return keys.finish(tween.whole("frameCount"), true);
}

int checkedFrameCount(int frames) {
    if (frames > MOST_FRAMES) throw std::runtime_error("An animation can't have " + std::to_string(frames) + " frames");
    return frames;
}

} // namespace zizod
