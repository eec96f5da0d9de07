#pragma once

#include <functional>

#include "ui/icons/icon_control.h"

namespace zizod {

/// The one widget that shows a hero, item, rune, piece of equipment, skill, achievement or fashion as an icon. It
/// chooses template and control by the record's class. Screens use it through `showIcon` (ui/icon.h).
class PackIconPanel : public Container {
public:
    static constexpr auto PET_ICON_PANEL_LINK = "icon.PetIconPanelLink";
    static constexpr auto ITEM_ICON_PANEL_LINK = "icon.ItemIconlLink";
    using ControlMaker = std::function<Ref<IUIControl>(const Ref<DisplayObject>& view)>;

    /// Builds a view, from the given template or else from that of the record's class, and draws the record. With a
    /// view there already it is `setData`. A record that is missing or of no known class shows nothing.
    virtual void setDataWithLink(Ref<Counted> record, const std::string& skinLink = "",
                                 const std::string& heroSkinLink = "");

    /// Draws the record anew; one of another class gets a new view, from the template of its class. A `view` that is
    /// given is drawn into where it stands. Throws when there is no view at all.
    virtual void setData(Ref<Counted> record, Ref<DisplayObject> view = {});

    Ref<Counted> getData() const { return record_; }
    Ref<DisplayObject> ui() const { return view_; }
    /// Never empty; it does nothing while no record is drawn.
    Ref<IUIControl> control() const { return control_; }

    /// These two are read when the next control is made.
    void DefaultPetIconConrtol(ControlMaker maker) { heroControl_ = std::move(maker); }
    void setMoneyIcon(bool on) { moneyForm_ = on; }

    void hideImg();
    /// With a picture, shows that in place of the record's.
    void showImg(Ref<Texture> picture = {});
    void hideBg();
    /// A disabled icon has neither frame nor picture, and takes no touches.
    void isEnabled(bool on);
    /// Lets a tap open the info popup of the unit that is shown then. False changes nothing.
    void showInfo(bool on);

    /// A hero's icon measures as its frame does, whatever stands out of that.
    Rect ownBounds() const override;

protected:
    bool isSameKind(const Ref<Counted>& record) const;
    /// Shows nothing, as at the start.
    void clear();

private:
    Ref<IUIControl> controlFor(const Counted& record) const;

    Ref<Counted> record_;
    Ref<DisplayObject> view_, built_, frame_; // What was built holds the view, or is it.
    Ref<IUIControl> control_ = make<IUIControl>();
    ControlMaker heroControl_;
    bool moneyForm_ = false;
};

} // namespace zizod
