/*
 * Builds two gallery pages, one of filters, blends, masks and fades, the other of things that
 * move. Each helper adds one section, and the filters, blends and masks share a grid through
 * exhibit. Tweens and timers are bound to the scope of the object they change, and their callbacks
 * reach it by a plain pointer. The particles appear later than the rest, because their files have
 * to be loaded first.
 */
#include "parts.h"

#include "controls/clip_image.h"
#include "controls/color_matrix.h"
#include "controls/pixel_mask_display_object.h"
#include "controls/tap.h"
#include "display/quad.h"
#include "display/tween.h"
#include "shell/assets.h"
#include "ui/animation/particle_animation.h"
#include "ui/animation/skeletal_loader.h"

namespace zizod::gallery {

namespace {

// The side of an exhibit. The grid, the masks and the clipping rectangles all reckon with it, so a
// new size needs to be set only here.
constexpr double tile = 116;

/// Exhibits stand four in a row, each with its name below it.
void exhibit(const Ref<Container>& area, const char* name, Ref<DisplayObject> object) {
    // The place in the grid follows from the children already there: one that the section starts
    // with, then an object and a caption for each exhibit. With 11 children the index is 5, which
    // is column 1 of row 1, with its middle at 249, 250. Anything else put into the area would
    // shift the exhibits after it.
    const int index = (area->count() - 1) / 2;
    const Point middle{87.0 + 162 * (index % 4), 78.0 + 172 * (index / 4)};
    put(area, object, middle.x - tile / 2, middle.y - tile / 2);
    caption(area, name, middle.x, middle.y + 66);
}

void addFilters(Page& page) {
    const auto colours = [](const ColorMatrix& matrix) { return Filter::colours(matrix.to20Array()); };
    // Each filter gets the same hero, and the first has none, so that the others can be compared
    // with the untouched picture.
    const std::pair<const char*, Ref<Filter>> filters[] = {
        {"原图", nullptr},
        {"模糊", Filter::blur(8, 8)},
        {"发光", Filter::glow(emphasis, 1, 16, 2)},
        {"投影", Filter::shadow(12, radians(45), 0x7D4FB0, 1, 6)},
        {"去色", colours(ColorMatrix().adjustSaturation(-100))},
        {"色相", colours(ColorMatrix().adjustHue(140))},
        {"亮度与对比", colours(ColorMatrix().adjustBrightness(25).adjustContrast(25))},
        {"染色", colours(ColorMatrix().tint(0xD8303F, 50))}};
    const auto area = page.section("滤镜", 362);
    for (const auto& [name, filter] : filters) {
        const auto hero = heroTile(0, 5, tile);
        hero->filter(filter);
        exhibit(area, name, hero);
    }
}

void addBlends(Page& page) {
    const std::pair<const char*, Blend> modes[] = {
        {"正常", Blend::normal}, {"叠加", Blend::add}, {"滤色", Blend::screen}, {"正片叠底", Blend::multiply}};
    const auto area = page.section("混合模式", 190);
    for (const auto& [name, mode] : modes) {
        const auto hero = heroTile(1, 3, tile);
        // The mode is set on the gem alone, which is blended with the hero beneath it.
        put(hero, picture("gem@132"), 14, 16)->blendMode(mode);
        exhibit(area, name, hero);
    }
}

// Shows a hero through a turning star or, when inverted, everywhere but in the star.
Ref<DisplayObject> throughStar(bool inverted) {
    // The inverted star is smaller, since one as wide as the tile would leave little of the hero
    // to see around it.
    const auto star = picture(Assets::getTexture("round-star-gold@220"), inverted ? 80 : tile);
    // The pivot moves to the star's middle before the star is placed, so it stands in the middle
    // of the tile and turns on the spot.
    star->alignPivot();
    star->place(tile / 2, tile / 2);
    tween(star->scope(), star, 8).turnTo(radians(360)).rounds(0);
    const auto masked = make<PixelMaskDisplayObject>();
    masked->setFixedSize(tile, tile);
    masked->masked(heroTile(2, 6, tile));
    masked->maskObject(star);
    masked->inverted(inverted);
    return masked;
}

void addMasks(Page& page) {
    const auto area = page.section("遮罩与裁剪", 190);
    exhibit(area, "像素遮罩", throughStar(false));
    exhibit(area, "反向遮罩", throughStar(true));

    const auto window = heroTile(2, 6, tile);
    tween(window->scope(), window, 1.5, Ease::easeInOut)
        .rounds(0, true)
        .number(8, 36, [own = window.get()](double inset) {
            // A negative growth shrinks the rectangle on all sides: at 8 it is 100 wide, at 36
            // only 44.
            own->clipRect(Rect{0, 0, tile, tile}.grown(-inset, -inset));
        });
    exhibit(area, "矩形裁剪", window);

    const auto heart = make<ClipImage>(Assets::getTexture("friendship@132"));
    heart->scale(tile / heart->width());
    tween(heart->scope(), heart, 1.5, Ease::easeInOut).rounds(0, true).number(0, 80, [own = heart.get()](double top) {
        // The rectangle keeps its size and slides down, so the picture disappears from the top.
        own->clipRect(Rect{0, top, tile, tile});
    });
    exhibit(area, "图片裁剪", heart);
}

void addFades(Page& page) {
    const auto area = page.section("透明度与渐变", 66);
    const auto band = put(area, make<Quad>(300, 34, 0xF0A52B), 18, 16);
    band->cornerAlpha({1, 0, 1, 0});
    // The 6.0 matters: a whole-number division would give 0 for each i and leave all coins opaque.
    // As it is, they fade from 1 to about 0.17.
    for (int i = 0; i < 6; ++i) put(area, picture("coin@60"), 340 + 52 * i, 13)->alpha(1 - i / 6.0);
}

void addFigures(Page& page) {
    const auto area = page.section("骨骼动画：点一下英雄", 340);
    for (int i = 0; const int id : {11001, 11011}) {
        const auto figure = put(area, make<SkeletalLoader>(), 175 + 310 * i++, 326, "figure");
        figure->scale(0.42);
        figure->skeletonId(id);
        tap(figure, [own = figure.get()] {
            const auto skeleton = own->skeleton().get();
            skeleton->setAnimationByName(0, "click", false);
            // A tap plays "click" once and then goes back to "idle" on the same track. The
            // listener is removed before "idle" starts, so that the end of an idle round doesn't
            // call it again.
            skeleton->setEventListener(own->scope(), "animationEnd", [skeleton] {
                skeleton->removeEventListeners("animationEnd");
                skeleton->setAnimationByName(0, "idle", true);
            });
        });
    }
}

void addParticles(Page& page) {
    // The sparks get a container of their own inside the section, so that clipping them doesn't
    // cut the section itself. The rectangle leaves 4 free at each edge of the 200 high area.
    const auto area = put(page.section("粒子", 200), make<Container>(), 0, 0);
    area->clipRect(Rect{4, 4, Page::WIDTH - 8, 192});
    put(area, skin("glow", 200, 200), 473, 0); // The last ones are dark smoke.
    // All four are queued first, and a single load then fetches them. The callback builds the
    // sparks, as it needs both the XML and the texture of each.
    for (int id = 1; id <= 4; ++id) Assets::enqueueParticle(id);
    Assets::load(area->scope(), [own = area.get()] {
        for (int id = 1; id <= 4; ++id) {
            const std::string name = std::to_string(id);
            const auto sparks = make<ParticleAnimation>(Assets::getXml(name), Assets::getTexture(name),
                                                        IAnimation::UNLIMITED_FRAMES, 60);
            // The ids start at 1, so the middles fall at 87, 249, 411 and 573, the same columns as
            // the grid of exhibits.
            put(own, sparks, 162 * id - 75, 100)->scale(id == 1 || id == 4 ? 0.5 : 1);
            sparks->play();
            sparks->schedule();
            // An effect that has run out is started again at the next check, so the exhibit
            // doesn't stay empty. Here own is the sparks and hides the area of the same name
            // outside.
            every(sparks->scope(), 0.2, [own = sparks.get()] {
                if (own->complete()) own->play();
            });
        }
    });
}

void addTweens(Page& page) {
    const std::pair<const char*, Ease> curves[] = {{"linear", Ease::linear},
                                                   {"easeOut", Ease::easeOut},
                                                   {"easeInOut", Ease::easeInOut},
                                                   {"easeInOutBack", Ease::easeInOutBack},
                                                   {"easeOutBounce", Ease::easeOutBounce},
                                                   {"easeOutElastic", Ease::easeOutElastic}};
    const auto area = page.section("补间曲线", 322);
    for (int i = 0; const auto& [name, ease] : curves) {
        const double y = 16 + 50 * i++;
        put(area, words(name, 170, 20, quiet), 18, y + 3);
        put(area, skin("line", 440, 2), 196, y + 19);
        const auto coin = put(area, picture("coin@60"), 220, y);
        // Every coin makes the same trip in the same time, so only the easing differs. The line
        // runs from 196 to 636 and the trip from 220 to 510, which leaves room at both ends for
        // curves that overshoot.
        tween(coin->scope(), coin, 2, ease).xTo(510).rounds(0);
    }
}

} // namespace

Ref<DisplayObject> filterPage() {
    const auto page = make<Page>();
    addFilters(*page);
    addBlends(*page);
    addMasks(*page);
    addFades(*page);
    return page;
}

Ref<DisplayObject> motionPage() {
    const auto page = make<Page>();
    addFigures(*page);
    addParticles(*page);
    addTweens(*page);
    return page;
}

} // namespace zizod::gallery
