/*
 * Fills a view from a fashion record; as a template it takes any view type with these field names.
 * The constructor adds the ornaments once, while show() can be called again for another fashion
 * and keeps the same figure.
 */
#pragma once

#include "features/common/player_card.h"
#include "messages/fashion.h"
#include "ui/builder/common_uis.h"

namespace zizod {

/// What the three views of a fashion have in common: the figure in its light, the name and the four bonuses.
template<class View> class FashionView {
public:
    explicit FashionView(Ref<View> view, double figureScale = 0.7) : view_(std::move(view)), figureScale_(figureScale) {
        decorate(*view_->CA, "ca.BackGround", {220, 200});
        decorate(*view_->par, "particle.Particle", {190, 130});
    }

    void show(const StaticPlayerRole& fashion, const std::string& name = {}) {
        view_->nameTxt->text(name.empty() ? fashion.name : name);
        view_->att->text(fashion.attack);
        view_->hp->text(fashion.hp);
        view_->arrmor->text(fashion.armor);
        view_->backHP->text(fashion.backHp);
        // The figure is made on the first call only; later calls just change its skeleton, so
        // figures don't pile up in the holder.
        if (!figure_) figure_ = showFigure(*view_->spine, fashion.spine, figureScale_);
        figure_->skeletonId(fashion.spine);
    }

private:
    static void decorate(Container& holder, const char* name, Point at) {
        const auto ornament = CommonUIs::createUI(name);
        // Without its template the ornament is skipped, and the holder's touch setting stays
        // unchanged.
        if (!ornament) return;
        ornament->place(at.x, at.y);
        holder.add(ornament);
        holder.touchable(false);
    }

    Ref<View> view_;
    double figureScale_;
    Ref<SkeletalLoader> figure_;
};

} // namespace zizod
