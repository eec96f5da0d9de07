/*
 * Turns the animation nodes of a layout into display objects that run on the frame clock. The
 * create methods make an animation and pass it to `start`, which fills in common properties and
 * events, plays or pauses it and schedules it. `createLayerObject` instead adjusts an object that
 * `build` has made, or wraps a still one in a tween. A combined animation collects such layers,
 * takes them off the clock again and is as long as its longest limited layer.
 */
#include "base/text.h"
#include "display/stage.h"
#include "shell/assets.h"
#include "ui/animation/combine_animation.h"
#include "ui/animation/image_sequence.h"
#include "ui/animation/particle_frame_tween.h"
#include "ui/animation/rect_mask_tween.h"
#include "ui/animation/skeletal_animation.h"
#include "ui/builder/node_builder.h"

namespace zizod {
namespace {

constexpr int MOST_LAYERS = 10000;

/// "12:BULLET_LAUNCH;20:PLAY_BUFF,3"
IAnimation::FrameEvents frameEventsOf(const Node& node) {
    // The sample above gives frame number 12 the text BULLET_LAUNCH and 20 the text PLAY_BUFF,3.
    // An entry without a colon is skipped, and of two entries for one number the later one stays.
    IAnimation::FrameEvents events;
    for (const std::string& entry : node.entries("eventInfo"))
        if (const auto sides = split(entry, ':'); sides.size() > 1) events[toWhole(sides[0])] = sides[1];
    return events;
}

/// The clock goes through every frame, so an absurd rate would never let it return.
double frameRateOf(const Node& node) {
    constexpr double FASTEST = 1000;
    const double rate = node.number("frameRate");
    // Only the size of the rate is limited here: 0 or -5 passes, and is refused by the constructor
    // of `IAnimation`, which wants a rate above 0.
    if (std::abs(rate) > FASTEST) throw std::runtime_error("Invalid fps: " + numberText(rate));
    return rate;
}

void fillEnding(IAnimation& animation, const Node& node) {
    animation.loop(node.flag("loop"));
    animation.invisibleAtStop(node.flag("invisibleAtStop"));
}

/// Shows a still object from frame `offset` to the last of `count`.
Ref<FrameTween> stillLayer(const Ref<DisplayObject>& still, int offset, int count) {
    // With offset 3 and count 5, frames 3 and 4 get the object's present place, scale, skew and
    // alpha, while 0 to 2 keep the default entry.
    const auto table = std::make_shared<FrameTable>(checkedFrameCount(std::max(count, 0)));
    for (int frame = std::max(offset, 0); frame < count; ++frame)
        (*table)[frame] = {still->x(),     still->y(),     still->scaleX(), still->scaleY(),
                           still->skewX(), still->skewY(), still->alpha()};
    return make<FrameTween>(still, count, table, Stage::get().frameRate());
}

} // namespace

Ref<DisplayObject> NodeBuilder::start(IAnimation& animation, const Node& node) const {
    fillCommonProperties(animation.object(), node);
    if (node.given("eventInfo")) animation.frameEvents(frameEventsOf(node));
    // Every frame that is played makes the object visible, so one that the layout hides waits until code plays it.
    animation.play();
    // The pause has to follow `play`, which would set the clock going again.
    if (node.has("visible") && !node.flag("visible")) animation.pause();
    animation.schedule();
    return &animation.object();
}

Ref<DisplayObject> NodeBuilder::createImageSequence(const Node& node) {
    const std::vector<std::string> paths = split(node.text("textures"), ';');
    std::vector<Ref<Texture>> frames;
    for (size_t i = 0; i < paths.size(); ++i) {
        // A repeated path reuses the texture before it, so `ImageSequence` sees no change there.
        // "a;a;;b;" gives a, a, none, b, none, and at least 4 frames.
        if (i > 0 && paths[i] == paths[i - 1])
            frames.push_back(frames.back());
        else
            frames.push_back(paths[i].empty() ? nullptr : texture(paths[i]));
    }
    // The list is written with a ";" after each frame, so its last entry is none.
    const int frameCount = std::max(node.whole("frameCount"), int(paths.size()) - 1);
    const auto sequence = make<ImageSequence>(std::move(frames), frameCount, frameRateOf(node));
    fillEnding(*sequence, node);
    return start(*sequence, node);
}

std::shared_ptr<FrameTable> NodeBuilder::frameTable(const Node& tween) {
    const int id = tween.whole("fid", -1);
    // Tweens with the same positive id share one table, filled from the first of them; with 0, a
    // negative id or none, each gets a table of its own.
    if (id <= 0) return std::make_shared<FrameTable>(frameTableOf(tween, factor_));
    std::shared_ptr<FrameTable>& cached = parser_.frameCache_[id];
    if (!cached) cached = std::make_shared<FrameTable>(frameTableOf(tween, factor_));
    return cached;
}

Ref<DisplayObject> NodeBuilder::createFrameTween(const Node& node) {
    const Built object = build(node.member("tweenobject"));
    const auto emitter = node.text("type") == "particle" ? as<ParticleAnimation>(object) : nullptr;
    // The fraction of the rate is cut off here: 29.97 becomes 29.
    const int frameCount = node.whole("frameCount"), fps = int(frameRateOf(node));
    const auto tween = emitter ? Ref<FrameTween>(make<ParticleFrameTween>(emitter, frameCount, frameTable(node), fps))
                               : make<FrameTween>(object, frameCount, frameTable(node), fps);
    fillEnding(*tween, node);
    return start(*tween, node);
}

Ref<DisplayObject> NodeBuilder::createRectMaskTween(const Node& node) {
    return start(*make<RectMaskTween>(build(node.member("masked")), node.whole("frameCount"),
                                      rectTableOf(node, factor_), int(frameRateOf(node))),
                 node);
}

Ref<DisplayObject> NodeBuilder::createEffect(const Node& node) {
    std::vector<Ref<Texture>> frames;
    if (const Ref<Atlas> atlas = Assets::getTextureAtlas(node.text("effectId")))
        for (const std::string& name : atlas->names()) frames.push_back(atlas->texture(name));
    else
        reportMissing("the effect " + node.text("effectId"));
    const auto sequence = make<ImageSequence>(frames, int(frames.size()), frameRateOf(node));
    start(*sequence, node);
    // `start` has read any eventInfo of the node; an effect is left without events.
    sequence->frameEvents({});
    return sequence;
}

Ref<DisplayObject> NodeBuilder::createParticle(const Node& node) {
    const std::string& id = node.text("particleId");
    return start(*make<ParticleAnimation>(parser_.findParticles(id), texture(id), IAnimation::UNLIMITED_FRAMES,
                                          Stage::get().frameRate(), id + ".xml"),
                 node);
}

Ref<DisplayObject> NodeBuilder::createSkeleton(const Node& node) {
    const std::string& id = node.text("spineId");
    // A missing figure is reported, but an empty one is still built.
    if (!SkeletalAnimation::canInit(id)) reportMissing("the figure " + id);
    return start(*make<SkeletalAnimation>(id, IAnimation::UNLIMITED_FRAMES, Stage::get().frameRate()), node);
}

Ref<DisplayObject> NodeBuilder::createCombineAnimation(const Node& node) {
    const std::vector<Node>& elements = node.list("animations");
    CombineAnimation::LayerList layers(elements.size());
    int frameCount = 0, next = int(elements.size());
    for (const Node& element : elements) {
        // Numbers count down by default: of three elements the first gets 2 and the last 0. The
        // count goes on even where layerIndex is given, and of two layers with one number the
        // later replaces the earlier.
        const int number = element.whole("layerIndex", --next);
        if (number < 0 || number > MOST_LAYERS) throw std::runtime_error("There is no layer " + std::to_string(number));
        const bool wrapped = element.kind() == "layerobject";
        if (wrapped) frameCount = std::max(frameCount, element.whole("frameCount"));
        const Built layer = wrapped ? createLayerObject(element) : build(&element);
        if (!layer) continue;
        if (IAnimation* animation = animationOf(layer)) {
            // `start` has put the layer on the clock; left there, it would also move by itself.
            animation->unschedule();
            const int length = animation->numFrames();
            if (length != IAnimation::UNLIMITED_FRAMES) frameCount = std::max(frameCount, length);
        }
        if (size_t(number) >= layers.size()) layers.resize(number + 1);
        layers[number] = layer;
    }
    return start(*make<CombineAnimation>(std::move(layers), frameCount, int(frameRateOf(node))), node);
}

Ref<DisplayObject> NodeBuilder::createLayerObject(const Node& node) {
    const Built object = build(node.member("animation"));
    const int offset = node.whole("frameOffset"), count = node.whole("frameCount");
    if (IAnimation* animation = animationOf(object)) {
        // These replace the loop and invisibleAtStop of the animation's own node.
        fillEnding(*animation, node);
        animation->offsetFrame(offset);
        // Limited animations keep their length; particles and figures take that of the layer.
        if (animation->numFrames() == IAnimation::UNLIMITED_FRAMES && count > 0) animation->numFrames(count);
        return object;
    }
    // With neither an offset nor a count there is nothing to time, so the object goes in bare.
    if (!object || (offset <= 0 && count <= 0)) return object;
    const Ref<FrameTween> layer = stillLayer(object, offset, count);
    fillEnding(*layer, node);
    return layer;
}

} // namespace zizod
