#pragma once

#include "features/city/chat_entry.h"
#include "features/city/event_notices.h"
#include "features/city/function_locks.h"
#include "features/city/role_panel.h"
#include "features/city/top_strip.h"
#include "ui/window.h"

namespace zizod {

/// The hub that the player comes back to between all features. It is built once for each login; while another screen
/// covers it, it is off the stage, but its parts keep themselves current.
class MainCityScene : public Scene<UI1004> {
public:
    using Scene::visible;
    void visible(bool on) override;
    /// There is nothing behind the city.
    void back() override {}

    // Its parts, there from `build` on. The tutorial points at them.
    Ref<Town> town;
    Ref<TopStrip> strip;
    Ref<RolePanel> role;
    Ref<ChatEntry> chatEntry;
    Ref<FunctionPanel> functionPanel;
    Ref<EventNotices> notices;
    Ref<FunctionLocks> locks;

    // For the tutorial.
    /// The town stands where it belongs.
    bool isFixedComplete() const { return town && town->misScrolled(); }
    Ref<Container> getInstanceBtn() const { return town->parts->btn5; }
    Ref<Container> getHuntBtn() const { return town->parts->btn7; }
    Ref<Container> getChallengeBtn() const { return town->parts->btn4; }
    Ref<Container> geExpeditionBtn() const { return town->parts->btn1; }
    /// None while the town scrolls.
    Ref<Container> getNbPvpBtn() const { return town->scroller->isScrolling() ? nullptr : town->parts->btn8; }
    void setScroll(bool on) { town->scroller->scrollsY(on); }
    double getScrollPosition() const { return town ? town->scroller->position().y : 0; }

private:
    void build() override;
    void resize() override;
    void listen();
    /// Its sign stays above the player's figure.
    void showCampaign();
    void enter();
    void checkLocks();

    Ref<Container> vignette_ = make<Container>();
};

} // namespace zizod
