#pragma once

#include "connector/request.h"
#include "messages/pet.h"
#include "ui/window.h"
#include "views/ui10081.h"

namespace zizod {

/// One skill of a hero: its level, the hands that set it off, and the price of the next level.
class SkillUpItem : public UI10081_L_item_SkillItem {
public:
    void update(Ref<PetSkillDto> skill);
    Ref<PetSkillDto> data() const { return skill_; }

private:
    Ref<PetSkillDto> skill_;
};

/// Raises a hero's skills for gold, one level at a time or all at once, and tells of his active and passive skill.
class SkillUpWin : public Window<UI10081_L_skill_SkillUpWin> {
public:
    explicit SkillUpWin(Ref<PetDto> hero) : Window({.closeOutside = true}), hero_(std::move(hero)) {}

    bool isCreated() const { return shown(); }
    /// The first row's button; none without rows.
    Ref<ZizodButton> newcomerBtn() const { return rows_.empty() ? nullptr : rows_.front()->upBtn; }

private:
    void build() override;
    void showIntrinsicSkills();
    void showSkills();
    void addRow();
    void fitToRows();
    bool mayRaise(const PetSkillDto& skill) const;
    void raiseAll();
    void send(const Request<UpdateSkillDto>& request, const char* loadingText);

    Ref<PetDto> hero_;
    std::vector<Ref<SkillUpItem>> rows_;
};

} // namespace zizod
