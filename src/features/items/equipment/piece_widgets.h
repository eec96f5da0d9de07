#pragma once

#include "game/pack_icon_count_panel.h"
#include "messages/equip.h"
#include "ui/zizod_image_loader.h"
#include "views/ui10086.h"

namespace zizod {

/// What becomes of the stars that a piece hasn't got: they are pale, or not there.
enum class UnlitStars { ALPHA, HIDE };

/// Lights a piece's stars in a row of five, "s0" to "s4".
void showStars(const Ref<UISprite>& row, const EquipDto& piece, UnlitStars unlit = UnlitStars::ALPHA);

/// A piece's large picture, and how it floats above its stand.
void showPicture(const Ref<ZizodImageLoader>& picture, const EquipDto& piece);
void bob(const Ref<DisplayObject>& picture);

/// One of a piece's numbers with its name.
class ParamItem : public UI10086_L_item_ParamItem {
public:
    struct Kind {
        int32_t EquipDto::*number;
        const char* label;

        std::string caption() const;
    };
    static constexpr Kind LABEL_LIST[] = {{&EquipDto::attack, "攻击"},     {&EquipDto::armor, "护甲"},
                                          {&EquipDto::hp, "血量"},         {&EquipDto::backHp, "回血"},
                                          {&EquipDto::critDefend, "抗暴"}, {&EquipDto::critHurt, "暴伤"},
                                          {&EquipDto::critAttack, "暴击"}};

    /// A number of -1 is unknown, and shows as "--".
    ParamItem(const Kind& kind, const EquipDto& piece);

    /// A row for each number above 0, in place of all that the container holds.
    static void addParamsToUI(const EquipDto& piece, const Ref<Container>& container);
};

/// The materials of a price side by side, each with "held/needed". A tap on one tells where it is to be had.
class MaterialRow {
public:
    MaterialRow(Ref<Container> holder, double gap) : holder_(std::move(holder)), gap_(gap) {}

    /// Gold is left out.
    void show(std::vector<Ref<PackUnitDto>> price);
    bool isEnough() const;

private:
    Ref<Container> holder_;
    double gap_;
    std::vector<Ref<PackIconCountPanel>> icons_;
};

} // namespace zizod
