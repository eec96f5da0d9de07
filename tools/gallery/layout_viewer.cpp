/*
 * Puts any layout or template on the stage by itself, offers a list to choose one from, or saves
 * pictures of them. A name is resolved to a Subject, and a Viewer loads its layout, builds the
 * object and fits it to the stage; the Chooser opens a Viewer for the row that is picked.
 * saveLayoutPictures drives a Viewer from outside: it steps the loop until the layout has loaded,
 * poses the animations, captures the stage and disposes of the viewer before the next.
 */
#include "layout_viewer.h"

#include "parts.h"

#include "controls/list.h"
#include "controls/tap.h"
#include "controls/text_input.h"
#include "display/quad.h"
#include "display/stage.h"
#include "platform/loop.h"
#include "shell/layers.h"
#include "ui/animation/i_animation.h"
#include "ui/builder/common_uis.h"
#include "ui/builder/launcher_layout.h"
#include "ui/builder/layout_bundle.h"

#include <cmath>

namespace zizod {
namespace {

constexpr uint32_t NIGHT = 0x170e2b, CREAM = 0xfff4d6;
constexpr auto LAUNCHER = "launcher.ui";
constexpr double BAR_HEIGHT = 56;

struct Subject {
    std::string layout, link;

    // "114.ui" with the link "tip" gives "114/tip", and without a link "114".
    std::string name() const { return layout.substr(0, layout.find('.')) + (link.empty() ? "" : "/" + link); }
};

// A layout with an empty body holds templates alone, so it gets no entry of its own, just one for
// each template.
std::vector<Subject> allSubjects() {
    std::vector<Subject> subjects;
    const auto add = [&](const std::string& layout, const LayoutDocument& document) {
        if (!document.body.empty()) subjects.push_back({layout, ""});
        for (const auto& one : document.templates) subjects.push_back({layout, one.name});
    };
    const LayoutRegistry& registry = LayoutRegistry::get();
    for (const std::string& layout : registry.layouts()) add(layout, *registry.document(layout));
    // The launcher comes from a bundle of its own, not from the registry. When that file can't be
    // read, the list goes without it.
    if (const auto file = files::read(files::locate("res/ui/launcher.bin")))
        add(LAUNCHER, readLayoutBundle(*file, "launcher.bin").uis[LAUNCHER]);
    return subjects;
}

// Tries a whole layout first, then a template by its bare name, then the full list. "114/tip" has
// a link, so it skips the first test and can still match a full name in the list. That last search
// also reaches the launcher's templates.
Subject subjectNamed(std::string name) {
    name = replaced(name, ".ui", "");
    const size_t slash = name.find('/');
    const Subject subject{name.substr(0, slash) + ".ui", slash == name.npos ? "" : name.substr(slash + 1)};
    if (subject.link.empty() && (subject.layout == LAUNCHER || LayoutRegistry::get().document(subject.layout)))
        return subject;
    if (const std::string layout = LayoutRegistry::get().layoutOf(name); !layout.empty()) return {layout, name};
    for (const Subject& known : allSubjects())
        if (known.name() == name || known.link == name) return known;
    throw std::runtime_error("There is no layout or template \"" + name + "\"");
}

/// The animations that run on a clock of their own.
void collectAnimations(const Ref<DisplayObject>& object, std::vector<IAnimation*>& found) {
    if (IAnimation* animation = animationOf(object); animation && FrameClock::get().contains(*animation))
        found.push_back(animation);
    if (const auto holder = as<Container>(object))
        for (const auto& child : holder->children()) collectAnimations(child, found);
}

Ref<UITextField> label(double width, const std::string& text, Side side = Side::start) {
    return make<UITextField>(width, BAR_HEIGHT, text, TextFormat{.size = 24, .colour = CREAM, .align = side});
}

/// One layout or template on a dark ground. A screen stands where the game puts it, all else in the middle.
class Viewer : public Container {
public:
    explicit Viewer(const Subject& subject) {
        add(make<Quad>(Stage::get().width(), Stage::get().height(), NIGHT));
        add(frame_);
        // This may run after the constructor has returned, so it holds its own copy of the
        // subject. loaded_ is set even when the parser gives no object, or whoever waits for
        // loaded() would wait forever.
        const auto build = [this, subject] {
            loaded_ = true;
            const auto parser = CommonUIs::getUIParser(subject.layout);
            show(subject.link.empty() ? parser->parseUI() : parser->createDisplayObjectByLink(subject.link));
        };
        subject.layout == LAUNCHER ? loadLauncherLayout(scope(), build)
                                   : CommonUIs::load(scope(), {subject.layout}, build);
        tap(this, [this] { replay(); });
    }

    bool loaded() const { return loaded_; }

    /// Runs each animation to a frame that shows it well, and stops it there.
    void pose() {
        // An animation of 2 seconds is run to 1 second in about 60 small steps, as frames would do
        // it. An endless one has no middle, so it gets 1 second.
        for (IAnimation* animation : animations()) {
            const double seconds = animation->isUnlimited() ? 1 : animation->totalTime() / 2;
            for (double time = 0; time < seconds; time += 1.0 / 60) animation->advanceTime(1.0 / 60);
            animation->unschedule();
        }
        if (shown_) fit(*shown_);
    }

private:
    void show(Ref<DisplayObject> object) {
        shown_ = std::move(object);
        if (!shown_) return;
        shown_->visible(true);
        frame_->add(shown_);
        fit(*shown_);
    }

    void fit(DisplayObject& object) {
        const auto size = object.designSize();
        Rect area = size ? Rect{0, 0, size->x, size->y} : object.bounds();
        // One unit of slack lets a size just short of the scene's still count as a screen, which
        // is then measured from the origin.
        if (area.width >= Layers::SCENE_DESIGN_WIDTH - 1 && area.height >= Layers::SCENE_DESIGN_HEIGHT - 1)
            area = {0, 0, double(Layers::SCENE_DESIGN_WIDTH), Layers::screenHeight()};
        const Stage& stage = Stage::get();
        // Only shrinks: 800 units on a stage 640 wide give 0.8. An area without width gives an
        // infinite ratio, so the 1.0 wins.
        const double scale = std::min({1.0, stage.width() / area.width, stage.height() / area.height});
        frame_->scale(scale);
        // Bounds may begin away from the origin: with x = -100 and width 200 the middle is 0, so
        // the frame goes to half the stage's width.
        frame_->place(std::round(stage.width() / 2 - (area.x + area.width / 2) * scale),
                      std::round(stage.height() / 2 - (area.y + area.height / 2) * scale));
    }

    // Looks below the frame alone, so the button that open() adds to the viewer itself is left
    // out.
    std::vector<IAnimation*> animations() {
        std::vector<IAnimation*> found;
        collectAnimations(frame_, found);
        return found;
    }

    void replay() {
        for (IAnimation* animation : animations()) animation->play();
    }

    Ref<Container> frame_ = make<Container>();
    Ref<DisplayObject> shown_;
    bool loaded_ = false;
};

/// All names in a list, under a field that narrows it.
class Chooser : public Container {
public:
    Chooser() {
        const double width = gallery::Page::WIDTH;
        filter_->size(width, BAR_HEIGHT);
        filter_->format({.size = 24, .colour = CREAM});
        filter_->prompt("输入名字的一部分");
        filter_->backgrounds(gallery::skin("field", width, BAR_HEIGHT), nullptr, nullptr);
        filter_->padding(20, 0, 20, 0);
        filter_->name("filter");
        list_->bars(Bars::always);
        list_->y(BAR_HEIGHT);
        list_->size(width, gallery::Page::HEIGHT - BAR_HEIGHT);
        add(filter_);
        add(list_);
        filter_->addEventListener(scope(), "change", [this] { fill(); });
        list_->addEventListener(scope(), "triggered", [this] { open(listed_.at(list_->selectedIndex())); });
        fill();
    }

private:
    // Starts from the full list each time, so a shorter filter brings names back; an empty one is
    // found in every name. The rows read listed_ by index, so both are renewed together.
    void fill() {
        listed_ = all_;
        std::erase_if(listed_, [this](const Subject& one) {
            return lowerCase(one.name()).find(lowerCase(filter_->text())) == std::string::npos;
        });
        list_->rows(int(listed_.size()),
                    [this](int index) { return label(list_->width() - 40, listed_[index].name()); });
        list_->flow({.left = 20});
    }

    static void open(const Subject& subject) {
        const auto viewer = make<Viewer>(subject);
        const auto close = gallery::button("blue", "返回", 110, BAR_HEIGHT);
        close->name("leave");
        close->place(4, Stage::get().height() - BAR_HEIGHT - 4);
        // A plain pointer: the viewer holds the button, and a Ref in the button's listener would
        // close a ring that keeps both alive.
        tap(close, [shown = viewer.get()] { shown->dispose(); });
        viewer->add(close);
        Stage::get().add(viewer);
    }

    const std::vector<Subject> all_ = allSubjects();
    std::vector<Subject> listed_;
    Ref<TextInput> filter_ = make<TextInput>();
    Ref<List> list_ = make<List>();
};

} // namespace

Ref<DisplayObject> layoutViewer(std::string name) {
    if (name.empty()) return make<Chooser>();
    return make<Viewer>(subjectNamed(std::move(name)));
}

int saveLayoutPictures(const Path& folder, const std::string& prefix) {
    int saved = 0;
    for (const Subject& subject : allSubjects()) {
        // The prefix "114" takes in "114/tip", but "1140" as well.
        if (!subject.name().starts_with(prefix)) continue;
        const auto viewer = make<Viewer>(subject);
        Stage::get().add(viewer);
        while (!viewer->loaded()) Loop::get().step(0.001);
        viewer->pose();
        // A slash would name a folder below this one.
        const Path file = folder / (replaced(subject.name(), "/", "-") + ".png");
        if (!files::write(file, writePng(Stage::get().capture())))
            throw std::runtime_error(file.string() + " can't be written");
        viewer->dispose();
        Loop::get().step(0.001);
        ++saved;
    }
    return saved;
}

} // namespace zizod
