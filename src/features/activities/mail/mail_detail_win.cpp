/*
 * Lays out one letter in two forms, with attachments or without, and the same test picks the
 * text's height, the button's label and what the button does. Text and attachments each go into a
 * scroll box that takes the place of a part of the layout.
 */
#include "features/activities/mail/mail_detail_win.h"

#include "controls/scroll_box.h"
#include "controls/tap.h"
#include "features/activities/data/mail_data_manager.h"
#include "shell/gettext.h"
#include "ui/icon.h"

namespace zizod {
namespace {

constexpr double TEXT_ALONE = 2.4; // Times the text's room beside attachments.

// The place only lends its position and width: it is hidden, and the box joins the same parent, so
// the coordinates still hold.
Ref<ScrollBox> boxOver(const Ref<DisplayObject>& place, double height) {
    const auto box = make<ScrollBox>();
    box->place(place->x(), place->y());
    box->size(place->width(), height);
    box->flow({.kind = Flow::column});
    place->parent()->add(box);
    place->visible(false);
    return box;
}

} // namespace

void MailDetailWin::build() {
    const bool hasGifts = !mail_->attachments.empty();
    view->titleTxt->text(mail_->subject);
    // A container 100 high gives the text 100 beside attachments and 240 alone.
    showText(view->txtContainer->height() * (hasGifts ? 1 : TEXT_ALONE));
    view->rp->visible(hasGifts);
    if (hasGifts) showAttachments();
    view->getBtn->label(gettext(hasGifts ? "领取" : "确定"));
    tap(view->getBtn, [this, hasGifts] {
        // Both are copied before close(), so the calls after it don't read members of a window
        // that may be gone.
        const auto [id, changed] = std::pair(mail_->id, changed_);
        close();
        hasGifts ? MailDataManager::takeAttachments(id, changed) : MailDataManager::deleteMail(id, changed);
    });
}

void MailDetailWin::showText(double height) {
    const auto words = view->descTxt;
    words->vAlign(Side::start);
    words->autoSize(UITextField::down);
    words->text(mail_->context);
    // The field moves into the box's content, where its old position in the layout would put it
    // off the corner.
    words->place(0, 0);
    boxOver(view->txtContainer, height)->content().add(words);
}

void MailDetailWin::showAttachments() {
    const auto box = boxOver(view->rp->container, view->rp->container->height());
    box->flow({.kind = Flow::tiles, .lines = 3, .gapX = 20, .gapY = 20});
    for (const auto& unit : mail_->attachments)
        if (unit)
            box->content().add(
                showIcon({}, unit, {.scale = 0.85, .info = true, .skin = PackIconPanel::ITEM_ICON_PANEL_LINK}));
}

} // namespace zizod
