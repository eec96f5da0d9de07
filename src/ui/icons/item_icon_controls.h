#pragma once

#include "ui/icons/icon_control.h"

namespace zizod {

/// Items that somebody has or gets (`ZizodPackItemDto`), with their count.
class ZizodPackItemControl : public IconControl {
public:
    /// In the money form a currency is shown alone, without ground, frame and count.
    explicit ZizodPackItemControl(const Ref<DisplayObject>& view, bool moneyForm = false);

    void data(const Ref<Counted>& record) override;
    void hideNum() override;
    void showNum() override;
    int getNum() const override { return count_; }

private:
    void showCoin(Ref<DisplayObject> coin);

    Ref<DisplayObject> coin_;
    int count_ = 0;
    bool moneyForm_, counted_ = true;
};

/// A rune (`PackRuneDto`); its count shows after `showNum`. The number that it stands for is its grade.
class RuneIconControl : public IconControl {
public:
    explicit RuneIconControl(const Ref<DisplayObject>& view) : IconControl(view) { IconControl::hideNum(); }

    void data(const Ref<Counted>& record) override;
    int getNum() const override { return grade_; }

private:
    int grade_ = 0;
};

/// An item of the catalogue (`ZizodItemDto`), which has no count.
class ItemIconControl : public IconControl {
public:
    explicit ItemIconControl(const Ref<DisplayObject>& view) : IconControl(view) { IconControl::hideNum(); }

    void data(const Ref<Counted>& record) override;
};

/// A skill (`SkillDto` or `PetSkillDto`) with its level.
class SkillIconControl : public IconControl {
public:
    explicit SkillIconControl(const Ref<DisplayObject>& view) : IconControl(view) {}

    void data(const Ref<Counted>& record) override;
};

/// A passive skill (`PassiveDtoVo`): its picture alone.
class PassiveIconControl : public IconControl {
public:
    explicit PassiveIconControl(const Ref<DisplayObject>& view) : IconControl(view) { IconControl::hideNum(); }

    void data(const Ref<Counted>& record) override;
};

/// An achievement (`ExperienceDto`) in the frame that it names.
class ExperienceIconControl : public IconControl {
public:
    explicit ExperienceIconControl(const Ref<DisplayObject>& view) : IconControl(view) {}

    void data(const Ref<Counted>& record) override;
};

/// A piece of equipment (`EquipDto`), whose qualities count from 0.
class EquipControl : public IconControl {
public:
    explicit EquipControl(const Ref<DisplayObject>& view) : IconControl(view) {}

    void data(const Ref<Counted>& record) override;
};

} // namespace zizod
