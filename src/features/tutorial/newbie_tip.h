#pragma once

#include "ui/animation/skeletal_loader.h"
#include "ui/window.h"
#include "views/ui101.h"

#include <deque>

namespace zizod {

/// Something that one speaker says, in one or more pages. The player himself speaks from the left.
struct Speech {
    std::string name;
    int figure = 0;
    std::vector<std::string> pages;
    bool fromRight = false;

    /// Pages separated by ";", all by one speaker; one without a name is the tutorial's own.
    static std::vector<Speech> by(const std::string& name, const std::string& figure, const std::string& pages);
    /// Entries separated by ";": "0:text" is the player, "figure:name:text" anybody else.
    static std::vector<Speech> dialogue(const std::string& entries);
};

/// How the speaker stands over the screen.
enum class Stance {
    inFront, ///< Large, on ground that has gone dark.
    aside,   ///< Small, so that what he explains can be seen.
};

/// The dialogue box at the foot of the screen. Its words are typed out; a touch anywhere completes the page, and the
/// next one turns it.
class NewbieTip : public Window<UI101_L_common_nbTips> {
public:
    /// `done` runs after the last page, and not when the box is taken away before.
    explicit NewbieTip(std::vector<Speech> speeches, Callback<> done = {}, Stance stance = Stance::inFront);

    static bool isShowing();
    /// Takes all boxes away, in silence.
    static void clear();

private:
    void build() override;
    void resize() override;
    void touched();
    void showSpeech();
    void typePage();

    std::deque<Speech> speeches_;
    const Callback<> done_;
    const Stance stance_;
    const Ref<Container> veil_ = make<Container>();
    Ref<DisplayObject> arrow_;
    Ref<SkeletalLoader> portrait_;
    Rect box_;
    size_t page_ = 0;
    std::vector<std::string> letters_;
    size_t typed_ = 0;
    Task typing_;
};

} // namespace zizod
