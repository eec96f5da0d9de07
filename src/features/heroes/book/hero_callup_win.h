#pragma once

#include "features/heroes/book/hero_card.h"
#include "ui/window.h"

namespace zizod {

/// A hero's card as a popup of its own.
class HeroCallupWin : public WindowBase {
public:
    explicit HeroCallupWin(Ref<HeroCard> card) : WindowBase({.closeOutside = true}), card_(std::move(card)) {}

    /// Takes a book entry, a hero or a hero in a battle.
    template<class Subject> static Ref<HeroCallupWin> openSelf(const Ref<Subject>& subject) {
        return subject ? openWindow<HeroCallupWin>(make<HeroCard>(subject)) : nullptr;
    }

    Ref<HeroCard> ui() const { return card_; }

private:
    void build() override {
        add(card_);
        card_->addEventListener(scope(), HeroCard::CLOSE, [this] { close(); });
    }

    Ref<HeroCard> card_;
};

} // namespace zizod
