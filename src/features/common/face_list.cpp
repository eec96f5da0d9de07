#include "features/common/face_list.h"

#include "controls/tap.h"

namespace zizod {

FaceList::FaceList(Ref<List> list, double scale, Picked picked)
    : list_(std::move(list)), scale_(scale), picked_(std::move(picked)) {
    list_->pages(true);
}

void FaceList::show(int first, int last) {
    list_->rows(last - first + 1, [this, first](int index) { return faceOf(first + index); });
}

Ref<DisplayObject> FaceList::faceOf(int number) {
    auto& face = faces_[number];
    if (face) return face;
    const std::string code = FaceUtil::codeOf(number);
    face = make<Face>(code);
    face->scale(scale_);
    face->name(face->id);
    tap(face, [this, code] { picked_(code); });
    // Out of sight it is no child, and wouldn't end with the list.
    list_->scope().atEnd([face] { face->dispose(); });
    return face;
}

} // namespace zizod
