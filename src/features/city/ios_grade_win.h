#pragma once

#include "ui/window.h"
#include "views/ui102.h"

namespace zizod {

/// Asks for a rating in the app store, until the player has answered with "now" or "never".
class IosGradeWin : public Window<UI102> {
public:
    /// The answer lies in the local store, under the player's id followed by this.
    static constexpr auto IOSGRADE_FLAG = "iosgrade_flag";

    /// Does nothing on Android, or when the player has answered.
    static void open(std::string title = "");
    explicit IosGradeWin(std::string title) : title_(std::move(title)) {}

private:
    void build() override;
    void finish(bool answered);

    std::string title_;
};

} // namespace zizod
