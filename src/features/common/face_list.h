#pragma once

#include "controls/list.h"
#include "features/common/face.h"

namespace zizod {

/// Fills a list with emoticons to pick from. Each is made once, and ends with the list.
class FaceList {
public:
    using Picked = std::function<void(const std::string& code)>;

    FaceList(Ref<List> list, double scale, Picked picked);

    /// Those of the numbers from `first` to `last`.
    void show(int first, int last);

private:
    Ref<DisplayObject> faceOf(int number);

    Ref<List> list_;
    double scale_;
    Picked picked_;
    std::map<int, Ref<Face>> faces_;
};

} // namespace zizod
