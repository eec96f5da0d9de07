#pragma once

#include "features/common/page.h"
#include "features/growth/wardrobe/fashion_view.h"
#include "ui/window.h"
#include "views/ui10042.h"
#include "views/ui10043.h"

namespace zizod {

/// A page about one fashion, also about those that the player can't have.
class FashionInfoWin : public Window<UI10042_L_fashion_FashionInfoWin> {
public:
    explicit FashionInfoWin(Ref<StaticPlayerRole> fashion)
        : Window({.back = Back::node}), fashion_(std::move(fashion)) {}

private:
    void build() override {
        FashionView(view).show(*fashion_);
        view->descTxt->text(fashion_->desc);
        page(this, {Counter::power, Counter::diamonds, Counter::gold}, {.gap = 3, .holder = view->moneyPoint});
    }

    Ref<StaticPlayerRole> fashion_;
};

/// The same as a small picture, which a sale shows beside its price.
class FashionInfoMiniWin : public Container {
public:
    /// Without a name it shows the fashion's own.
    FashionInfoMiniWin(Ref<StaticPlayerRole> fashion, std::string name) {
        CommonUIs::load(scope(), {UI10043::LAYOUT}, [this, fashion = std::move(fashion), name = std::move(name)] {
            const auto view = make<UI10043_L_fashion_PutOnFashionWin>();
            add(view);
            FashionView(view, FIGURE_SCALE).show(*fashion, name);
        });
    }

private:
    static constexpr double FIGURE_SCALE = 0.56; ///< So that the tallest plume stays inside a sale's picture.
};

} // namespace zizod
