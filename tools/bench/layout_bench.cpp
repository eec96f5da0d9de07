/*
 * Compares building the main city from its layout with making the same objects by plain code. The
 * city is parsed once as a model, and recipeOf() walks down it and turns each object into a
 * function that holds its numbers ready. Calling the topmost recipe then makes the whole tree.
 * Also has loadLayouts(), which the benchmarks with screens call first.
 */
#include "bench.h"

#include "controls/display_group.h"
#include "controls/list.h"
#include "controls/progress_bar.h"
#include "controls/zizod_button.h"
#include "display/slice_image.h"
#include "platform/files.h"
#include "platform/loop.h"
#include "shell/assets.h"
#include "shell/params.h"
#include "ui/animation/combine_animation.h"
#include "ui/animation/frame_tween.h"
#include "ui/animation/image_sequence.h"
#include "ui/builder/common_uis.h"
#include "ui/builder/layout_bundle.h"
#include "ui/builder/shared_layouts.h"

#include <typeinfo>

namespace zizod::bench {
namespace {

/// Makes one object as code written for it would: every number is known and nothing is looked up but pictures.
using Recipe = std::function<Ref<DisplayObject>()>;

// Declared ahead because recipes nest: those for buttons, groups and containers call it for their
// parts.
Recipe recipeOf(const Ref<DisplayObject>& model);

std::vector<Recipe> recipesOf(const std::vector<Ref<DisplayObject>>& models) {
    std::vector<Recipe> recipes;
    for (const auto& model : models) recipes.push_back(recipeOf(model));
    return recipes;
}

std::vector<Ref<DisplayObject>> cook(const std::vector<Recipe>& recipes) {
    std::vector<Ref<DisplayObject>> objects;
    for (const Recipe& recipe : recipes) objects.push_back(recipe());
    return objects;
}

template<class Animation> Ref<DisplayObject> scheduled(const Ref<Animation>& animation) {
    animation->schedule();
    return animation;
}

Recipe animationRecipe(const Ref<DisplayObject>& model, int frames) {
    if (const auto tween = as<FrameTween>(model))
        return [frames, moved = recipeOf(tween->tweenObject()),
                table = std::make_shared<FrameTable>(tween->frameDatas())] {
            return scheduled(make<FrameTween>(moved(), frames, table, 60));
        };
    if (const auto combined = as<CombineAnimation>(model))
        return [frames, layers = recipesOf(combined->getAnimations())] {
            return scheduled(make<CombineAnimation>(cook(layers), frames, 60));
        };
    if (const auto sequence = as<ImageSequence>(model))
        return [frames, picture = sequence->texture()] {
            // Only the model's present picture is known, so it stands in for every frame.
            return scheduled(make<ImageSequence>(std::vector(frames, picture), frames, 60));
        };
    throw std::runtime_error(std::string("No recipe for ") + typeid(*model.get()).name());
}

Recipe buttonRecipe(const ZizodButton& model) {
    const auto look = model.look(ZizodButton::up);
    // The order matters, as the parts are fetched by index below. A missing icon or label keeps
    // its place, with a recipe that gives null.
    return [parts = recipesOf({look.skin, look.icon, look.label}), manual = model.manual()] {
        const auto button = make<ZizodButton>();
        button->manual(manual);
        button->look(ZizodButton::up, false, {parts[0](), parts[1](), as<UITextField>(parts[2]())});
        return button;
    };
}

// Picks the recipe by the object's type, and the order of the questions counts: Container comes
// last, since a control that is a container as well would otherwise be rebuilt as a bare holder of
// children. An unknown type throws, because leaving it out would make the work by hand look
// cheaper.
Recipe bareRecipe(const Ref<DisplayObject>& model) {
    if (const IAnimation* animation = animationOf(model)) return animationRecipe(model, animation->numFrames());
    if (const auto image = as<ClipImage>(model))
        return [name = image->textureName()] { return make<ClipImage>(Assets::getTexture(name)); };
    if (const auto slices = as<SliceImage>(model)) return [slices] { return slices->copy(); };
    if (const auto field = as<UITextField>(model))
        return [text = field->text(), format = field->format()] { return make<UITextField>(1, 1, text, format); };
    if (const auto button = as<ZizodButton>(model)) return buttonRecipe(*button);
    // Made empty; whatever the model's list holds isn't rebuilt.
    if (as<List>(model)) return [] { return make<List>(); };
    if (const auto bar = as<ProgressBar>(model))
        return [skins = recipesOf({bar->backgroundSkin(), bar->fillSkin()})] {
            const auto made = make<ProgressBar>();
            made->backgroundSkin(skins[0]());
            made->fillSkin(skins[1]());
            return made;
        };
    if (const auto group = as<DisplayGroup>(model)) {
        std::vector<std::vector<Recipe>> recipes;
        // Each set keeps its own list of recipes, so the new group gets the same sets in the same
        // order.
        for (const auto& set : group->displays()) recipes.push_back(recipesOf(set));
        return [recipes] {
            std::vector<DisplayGroup::Set> sets;
            for (const auto& set : recipes) sets.push_back(cook(set));
            return make<DisplayGroup>(std::move(sets));
        };
    }
    const auto holder = as<Container>(model);
    if (!holder) throw std::runtime_error(std::string("No recipe for ") + typeid(*model.get()).name());
    return [children = recipesOf(holder->children())] {
        const auto made = make<Container>();
        for (const Recipe& child : children) made->add(child());
        return made;
    };
}

Recipe recipeOf(const Ref<DisplayObject>& model) {
    if (!model) return [] { return Ref<DisplayObject>(); };
    // Everything is read from the model now and kept in the function, so the timed part has only
    // to set it.
    return [bare = bareRecipe(model), name = model->name(),
            area = Rect{model->x(), model->y(), model->width(), model->height()}, sized = model->hasOwnSize()] {
        const Ref<DisplayObject> made = bare();
        made->place(area.x, area.y);
        if (!name.empty()) made->name(name);
        // Set only where the model has a size of its own; the others keep the one that their
        // content gives them.
        if (sized) made->width(area.width);
        if (sized) made->height(area.height);
        return made;
    };
}

void measureLayouts() {
    loadLayouts();

    // What is built stays until the end, so that only building is timed.
    const auto city = CommonUIs::getUIParser("1004.ui");
    // The model is parsed and its recipes are made before the rounds, so neither counts as work by
    // hand.
    const Recipe byHand = recipeOf(city->parseUI());
    std::vector<Ref<DisplayObject>> built;
    // Wraps either way of building into forty repeats, and both keep their objects in the same
    // list, so that cost is the same for both.
    const auto often = [&built](const Recipe& recipe) {
        return [&built, recipe] {
            for (int i = 0; i < 40; ++i) built.push_back(recipe());
        };
    };
    atMost("building the main city / making its objects by hand",
           ratio(often([&] { return city->parseUI(); }), often(byHand)), 3);
    built.clear();
    Loop::get().step(0.001);
}

const Benchmark layouts("layouts", measureLayouts);

} // namespace

void loadLayouts() {
    Params::setup({.xmlConfig = readXml(R"(<config os="pc_versions"><res base="res"/></config>)")});
    useLayoutBundle(files::read(files::locate("res/ui/ui.bin")).value());
    // Has to live until the loading is over, as does the flag that the callback sets by reference;
    // the loop below sees to both.
    Scope scope;
    bool loaded = false;
    loadSharedLayouts(scope, [&] { loaded = true; });
    while (!loaded) Loop::get().step(0.001);
}

} // namespace zizod::bench
