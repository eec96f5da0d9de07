#pragma once

#include "controls/kept_list.h"
#include "controls/zizod_button.h"
#include "messages/activity.h"
#include "views/ui20401.h"

namespace zizod {

/// The player's level and VIP level reach the entry's.
bool isUnlocked(const PartyInstanceDto& entry);

/// Chooses one of the activity instances: in the strip of names, by turning the pages of their figures, or with the two
/// arrows. All three follow each other.
class SpecialPicker {
public:
    /// `picked` runs whenever the player has chosen another entry.
    SpecialPicker(Ref<UI20401> view, int index, std::function<void()> picked);
    SpecialPicker(const SpecialPicker&) = delete;

    /// The selection keeps its place in the list.
    void show(std::vector<Ref<PartyInstanceDto>> entries);
    /// None in an empty list.
    Ref<PartyInstanceDto> selected() const;

private:
    class Tab;
    class FigurePage;

    void pick(int index);
    void follow(double seconds);
    void speak();

    Ref<UI20401> view_;
    int index_;
    std::function<void()> picked_;
    KeptList<PartyInstanceDto, Tab> tabs_;
    KeptList<PartyInstanceDto, FigurePage> pages_;
};

/// An entry's button in the strip.
class SpecialPicker::Tab : public Container {
public:
    Tab();
    void show(const PartyInstanceDto& entry, bool selected);

private:
    Ref<ZizodButton> button_;
};

/// An entry's figure, and the bubble with what it says.
class SpecialPicker::FigurePage : public UI20401_L_SkeletalItem {
public:
    explicit FigurePage(Ref<PartyInstanceDto> entry);
    /// The bubble pops up, or goes.
    void speak(bool on);

private:
    bool speaks_ = false;
};

} // namespace zizod
