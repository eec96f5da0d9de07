#pragma once

#include "controls/kept_list.h"
#include "messages/tables.h"
#include "ui/window.h"
#include "views/ui100112.h"
#include "views/ui4013.h"

namespace zizod {

/// The list of lessons that the player has come far enough for.
class HelpInfoWin : public Window<UI4013> {
public:
    HelpInfoWin() : Window({.closeOutside = true}) {}

private:
    void build() override;
    void choose(const StaticHelpInfo& entry);

    KeptList<StaticHelpInfo, Container> entries_;
};

/// The ten hand types, each with an example. A tap anywhere closes it.
class HandPatternsInfoWin : public Window<UI100112> {
public:
    HandPatternsInfoWin() : Window({.closeOutside = true}) {}

private:
    void build() override;
};

/// One lesson, played again and again until the player taps beside it.
class TeachingVideoWin : public WindowBase {
public:
    /// The layout that has all lessons.
    static constexpr int LESSONS = 112;

    explicit TeachingVideoWin(int videoId);

private:
    void build() override;
    void resize() override;

    int videoId_;
};

} // namespace zizod
