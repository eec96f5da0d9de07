#pragma once

#include "features/chat/face_list_panel.h"
#include "features/chat/i_chat_control.h"
#include "messages/pet.h"

namespace zizod {

/// The row in which the player writes: the field, the emoticons, and the buttons that send and that show off a hero.
class ChatInput {
public:
    using Send = std::function<void(const std::string& body, Callback<> sent)>;

    ChatInput(IChatControl::View& view, Send send);

    void closeFaces();

private:
    void toggleFaces();
    void sendTyped();
    void share(const PetDto& hero);

    IChatControl::View& view_;
    Send send_;
    Ref<FaceListPanel> faces_;
};

} // namespace zizod
