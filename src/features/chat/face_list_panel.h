#pragma once

#include "controls/display_group.h"
#include "features/common/face_list.h"
#include "views/ui10482.h"

namespace zizod {

/// The chat's emoticons on pages, with a dot for each page. It stays open after a pick.
class FaceListPanel : public UI10482_L_chat_FaceList {
public:
    explicit FaceListPanel(FaceList::Picked picked);

private:
    void addDots();
    void markPage();

    FaceList faces_;
    std::vector<Ref<DisplayGroup>> dots_;
};

} // namespace zizod
