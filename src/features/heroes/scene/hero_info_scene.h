#pragma once

#include "features/common/common_player_info.h"
#include "features/common/touch_slide.h"
#include "features/heroes/scene/drink_panel_control.h"
#include "features/heroes/scene/hero_figures.h"
#include "features/heroes/scene/hero_strip.h"
#include "features/heroes/scene/rune_panel.h"
#include "features/heroes/scene/star_part.h"

namespace zizod {

/// Where heroes are raised: one stands large above the strip of them all, with his runes and stars on one tab and the
/// potions on the other. It always shows the roster's records, whichever window has changed them.
class HeroInfoScene : public Window<UI10081> {
public:
    enum class Tab { growth, potions };

    /// Posted on the scene once, before it shows its first hero; a listener may choose him.
    static constexpr auto HERO_LIST_CREATED = "HeroInfoScene.HERO_LIST_CREATED";

    /// Opens on the hero with this pack id, else on the first.
    explicit HeroInfoScene(std::string packId = "", Tab tab = Tab::growth);

    /// As if he had been tapped. Nothing happens for an unknown hero.
    void selectedHeroByPackID(const std::string& packId);
    void selectedHeroByStaticID(int staticId);
    /// None until the list is complete.
    Ref<PetDto> hero() const { return hero_; }

    // For the tutorial. Those that give a control need the scene to be built.
    bool heroListCreated() const { return listCreated_; }
    bool canPetSelect() const { return !figures_ || !figures_->moving(); }
    bool skillPanelMoving() const { return sliding_; }
    Ref<UI10081_V_heroInfoPanel> ui() const { return view->heroInfoPanel; }
    const std::vector<RuneIsUseControl>& runeGrooves() const { return runes_->slots(); }
    Ref<DisplayObject> getRuneIcon(int index) const { return runeGrooves().at(index).ui(); }
    Ref<DisplayObject> getSkillBtn() const { return ui()->skillBtn; }
    Ref<ZizodButton> getBackBtn() const { return bar_->getCloseBtn(); }
    /// Empty before the potions were first shown.
    DrinkPanelControl::Icons GetDrinkIcons() const;

private:
    void build() override;
    void wireButtons();
    void followChanges();
    void completeList();
    void onMyPetListTouch();
    void refresh();
    void show(Ref<PetDto> hero);
    void slidePanelsIn();
    void showTab(Tab tab);
    void onDispose() override;

    std::string firstHero_;
    Tab firstTab_;
    Ref<PetDto> hero_;
    Ref<CommonPlayerInfo> bar_;
    Ref<TouchSlide> swipe_;
    Ref<DrinkPanelControl> potions_;
    std::optional<HeroStrip> strip_;
    std::optional<HeroFigures> figures_;
    std::optional<GrowthEffects> effects_;
    std::optional<StarPart> stars_;
    std::optional<RunePanel> runes_;
    bool listCreated_ = false, sliding_ = false;
};

} // namespace zizod
