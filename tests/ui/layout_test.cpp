/*
 * Turns layout descriptions into display objects and checks their attributes, animations and
 * failures. Most tests write a node as XML; documentOf reads it, parserOf sends it through the
 * packed bundle form into a parser, and build creates the object from a template. Others load
 * shipped layouts by name through CommonUIs. The fixture gathers log lines about layouts in
 * complaints. Parsers and asset pools are shared beyond a single test, which is why some tests
 * remove or reset them before they load and put back what they replace.
 */
#include "base/log.h"
#include "controls/button_sprite.h"
#include "controls/display_group.h"
#include "controls/list.h"
#include "controls/numeric_stepper.h"
#include "controls/progress_bar.h"
#include "controls/slider.h"
#include "controls/text_input.h"
#include "platform/bad_document.h"
#include "platform/compression.h"
#include "platform/run_until.h"
#include "shell/assets.h"
#include "shell/params.h"
#include "ui/animation/combine_animation.h"
#include "ui/animation/image_sequence.h"
#include "ui/animation/particle_frame_tween.h"
#include "ui/animation/skeletal_loader.h"
#include "ui/builder/common_uis.h"
#include "ui/builder/launcher_layout.h"
#include "ui/builder/layout_bundle.h"
#include "ui/layout/editor_form.h"
#include "ui/screen_fixture.h"
#include "views/ui101.h"
#include "views/ui114.h"
#include "views/uilauncher.h"
#include "wire/amf.h"

#include <gmock/gmock.h>

namespace zizod {
namespace {

using testing::AllOf;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::ThrowsMessage;

LayoutDocument documentOf(const std::string& content) {
    return readEditorForm(*readXml("<ui>" + content + "</ui>"), "7.ui");
}

class LayoutTest : public ScreenFixture {
public:
    LayoutTest() {
        // The widths of 30 and 40 let a test tell the picture that an animation shows: a tenth of
        // the width is the digit 3 or 4 in the frame strings below, and a dot stands for a hidden
        // object.
        Assets::common().addTexture("a", plainTexture(30, 20));
        Assets::common().addTexture("b", plainTexture(40, 20));
    }
    // The sink refers to this object's complaints, so the former one is put back while they still
    // exist.
    ~LayoutTest() override { redirectLog(formerLog); }

    /// A parser for a layout that has been through the bundle's form, as shipped layouts have.
    Ref<JsonUIParser> parserOf(const std::string& content) {
        const Bytes file = deflate(writeAmf(writeBundleForm({{{"7.ui", documentOf(content)}}})));
        const auto parser = make<JsonUIParser>("7.ui");
        bool loaded = false;
        parser->loadUIByData(scope, std::make_shared<LayoutDocument>(readLayoutBundle(file, "ui.bin").uis["7.ui"]),
                             [&] { loaded = true; });
        EXPECT_TRUE(runUntil([&] { return loaded; }));
        return parser;
    }

    // Wraps the node in a template called "it" and creates that. What is given as lists becomes
    // attributes of the texturepack, such as particles='1' for a node that uses a particle. The
    // result is null when nothing is built or when it isn't a T, and some cases check for just
    // that.
    template<class T = DisplayObject> Ref<T> build(const std::string& node, const std::string& lists = "") {
        const auto parser = parserOf("<texturepack " + lists + "/><link name='it'>" + node + "</link>");
        return as<T>(parser->createDisplayObjectByLink("it"));
    }

    // The callback comes even for a layout that can't be loaded, such as 404.ui below, so a return
    // from here is no proof of success; isReady tells.
    static void load(Scope& owner, const std::string& layout) {
        bool loaded = false;
        CommonUIs::load(owner, {layout}, [&] { loaded = true; });
        ASSERT_TRUE(runUntil([&] { return loaded; }));
    }

    /// What a question about the object gives on each frame of the animation, a character a frame.
    static std::string onEachFrame(IAnimation& animation, const std::function<char()>& question) {
        std::string answers;
        // Frames are rendered by number instead of by time, so the answers don't depend on a
        // clock. The string gets one character for each of numFrames(), which makes its length a
        // check of the animation's length as well.
        for (int frame = 0; frame < animation.numFrames(); ++frame) {
            animation.renderFrame(0, frame);
            answers += question();
        }
        return answers;
    }

    std::vector<std::string> complaints;
    // This member stands after complaints so that the list exists when the sink is set. Lines with
    // another beginning are dropped, so tests see just what concerns layouts.
    LogSink formerLog = redirectLog([this](std::string_view line) {
        if (line.starts_with("Layout ") || line.starts_with("Can't create")) complaints.emplace_back(line);
    });
};

TEST_F(LayoutTest, EveryLayoutAndTemplateBuildsWithAllItsArtAndPlays) {
    bool launcherLoaded = false;
    loadLauncherLayout(scope, [&] { launcherLoaded = true; });
    ASSERT_TRUE(runUntil([&] { return launcherLoaded; }));
    EXPECT_TRUE(make<UIlauncher_L_OriginLoginPage>()->selectServerLabel->label);

    std::vector<std::string> layouts = LayoutRegistry::get().layouts();
    EXPECT_GE(layouts.size(), 81u);
    layouts.push_back("launcher.ui");
    for (const std::string& layout : layouts) {
        SCOPED_TRACE(layout);
        const auto screen = show<Container>();
        load(screen->scope(), layout);
        const auto parser = CommonUIs::getUIParser(layout);
        screen->add(parser->parseUI());
        for (const auto& one : parser->document()->templates) screen->add(parser->createDisplayObjectByLink(one.name));
        EXPECT_EQ(screen->count(), 1 + int(parser->document()->templates.size()));
        step(0.3);
        screen->dispose();
    }
    EXPECT_THAT(complaints, IsEmpty());
}

TEST_F(LayoutTest, AViewClassBuildsItselfOnceItsLayoutIsLoaded) {
    // An earlier test may have left this layout loaded, and then the next line wouldn't throw.
    CommonUIs::removeUIParser("114.ui");
    EXPECT_THAT([] { make<UI114>(); }, ThrowsMessage<std::runtime_error>(HasSubstr("114.ui")));
    load(scope, "114.ui");
    const auto view = make<UI114>();
    EXPECT_EQ(view->closeBtn, view->find("closeBtn"));
    EXPECT_TRUE(view->designSize());
    EXPECT_NE(make<UI114_L_tip>()->descTxt, make<UI114_L_tip>()->descTxt);
    EXPECT_TRUE(as<UI101_L_win_SellWinLink>(CommonUIs::createUI(UI101::win_SellWinLink))->win->sellBtn);
    EXPECT_EQ(UI101::constant("common_GoodsTip"), "common.GoodsTip");
    EXPECT_EQ(UI101::constant("common.GoodsTip"), "");
    EXPECT_FALSE(Assets::getXml("114.ui")) << "the bundle spares the editor file";
}

TEST_F(LayoutTest, TwoScreensThatWaitForOneLayoutBothGetIt) {
    CommonUIs::removeUIParser("10411.ui");
    Assets::second().remove("10411");
    Scope closedEarly;
    int done = 0;
    // Adding 100 makes a wrong call plain: the result would be 102 rather than 2. The two other
    // loads add 1 apiece, and only if the atlas is there when they are called back.
    CommonUIs::load(closedEarly, {"10411.ui"}, [&] { done += 100; });
    for (int i = 0; i < 2; ++i)
        CommonUIs::load(scope, {"10411.ui"}, [&] { done += bool(Assets::getTextureAtlas("10411")); });
    closedEarly.end();
    runUntil([&] { return done >= 2; });
    EXPECT_EQ(done, 2);
}

TEST_F(LayoutTest, AScreensTemplateDoesNotReplaceASharedOne) {
    CommonUIs::removeUIParser("10041.ui");
    load(scope, "10041.ui");
    ASSERT_TRUE(CommonUIs::getUIParser("10041.ui")->hasLink("common.MoneyInfoWin"));
    EXPECT_TRUE(as<UI101_L_common_MoneyInfoWin>(CommonUIs::createUI("common.MoneyInfoWin")));
    EXPECT_FALSE(CommonUIs::createUI("nobody.HasThis"));
}

TEST_F(LayoutTest, WithoutTheBundleTheEditorFileIsRead) {
    StartParameters parameters = Params::params();
    parameters.useUIAMF = false;
    Params::setup(parameters);
    // Parsers that came from the bundle would otherwise be used again in spite of the changed
    // parameter.
    CommonUIs::reset();
    load(scope, "114.ui");
    EXPECT_EQ(make<UI114>()->btn0->label(), "使用");
    EXPECT_TRUE(as<UI114_L_tip>(CommonUIs::createUI("tip")));
}

TEST_F(LayoutTest, ALayoutCanBeGivenAsXmlWithItsArt) {
    // Holding the second asset pool here keeps it alive until the last line puts it back.
    const Ref<ZizodAssetManager> former = &Assets::second(), art = make<ZizodAssetManager>();
    art->addTexture("c", plainTexture(50, 20));
    const auto file = readXml("<ui><image texture='c'/><link name='tip'><point/></link></ui>");
    const auto parser = make<UIParser>("7.ui");
    double widths = 0;
    // The sum tells the number of calls: the picture is 50 wide, so one call gives 50 and two give
    // 100. With its art in hand the first load calls back before it returns; the second may take
    // longer and has to be waited for.
    const auto measure = [&] { widths += parser->parseUI()->width(); };
    parser->loadUIByXMLAndAsset(*file, art, measure);
    EXPECT_EQ(widths, 50) << "inside the call";
    EXPECT_TRUE(parser->hasLink("tip"));
    load(scope, "114.ui");
    EXPECT_TRUE(as<UI114_L_tip>(CommonUIs::createUI("tip"))) << "a layout without a name hides no other's template";

    parser->loadUIByXML(scope, *file, measure);
    EXPECT_TRUE(runUntil([&] { return widths == 100; }));
    Assets::second(former);
}

TEST_F(LayoutTest, ContainersAreNamedByTheirPlace) {
    const LayoutDocument document = documentOf(R"(
        <sprite name="a"><sprite><sprite name="b"><point name="c"/></sprite></sprite><point name="d"/></sprite>
        <sprite name="placed" linkname="x.Row___2"><togglegroup name="tabs"><point name="c"/></togglegroup></sprite>
        <sprite name="childless"><point/></sprite>
        <link name="x.Win___{n}"><sprite><sprite name="part"><point name="c"/></sprite></sprite>
            <variant n="1;2"/></link>)");
    // A container gets a class when it has a name and named children: the unnamed sprite inside a
    // is passed over, so b becomes UI7_V_a_b, and childless gets none. A linkname starts the path
    // anew, and what follows ___ is cut from it, so x.Row___2 gives UI7_L_x_Row and the two
    // variants of x.Win share their classes, though their templates keep the full names.
    std::vector<std::string> classes;
    document.forEachNode([&](const Node& node) {
        if (node.given("linkname")) classes.push_back(getUIClassName("7.ui", node));
    });
    EXPECT_THAT(classes, ElementsAre("UI7_V_a", "UI7_V_a_b", "UI7_L_x_Row", "UI7_L_x_Row_tabs", "UI7_L_x_Win",
                                     "UI7_L_x_Win_part", "UI7_L_x_Win", "UI7_L_x_Win_part"));
    EXPECT_EQ(document.templates.back().name, "x.Win___2");
}

TEST_F(LayoutTest, APartIsWrittenOutWhereItIsUsed) {
    const auto read = [](const std::string& content) {
        return readEditorForm(*readXml("<ui>" + content + "</ui>"), "7");
    };
    const LayoutDocument document = read(R"(
        <part id="dot" size="1"><image texture="{colour}@{size}"/></part>
        <part id="pair"><use part="dot" colour="{first}"/><use part="dot" colour="gold" size="2"/></part>
        <link name="Row{n}"><sprite><use part="{kind}" first="{n}"/><image texture="end"/></sprite>
            <variant n="red;blue" kind="pair"/></link>)");
    // Traced for n = red: kind is pair and hands red on as first, so its dot becomes red@1 with
    // the part's own size of 1; then comes gold@2, where the use sets the size, and then end. Blue
    // goes the same way.
    std::vector<std::string> pictures;
    document.forEachNode([&](const Node& node) {
        if (node.given("texture")) pictures.push_back(node.text("texture"));
    });
    EXPECT_THAT(pictures, ElementsAre("red@1", "gold@2", "end", "blue@1", "gold@2", "end"));
    EXPECT_TRUE(document.body.empty());

    // A part that isn't there and one that uses itself are refused while reading; the second would
    // otherwise be written out without end.
    EXPECT_THROW(read("<link name='a'><use part='unknown'/></link>"), BadDocument);
    EXPECT_THROW(read("<part id='p'><use part='p'/></part><link name='a'><use part='p'/></link>"), BadDocument);
}

TEST_F(LayoutTest, AttributesFollowTheirRules) {
    using Object = Ref<DisplayObject>;
    // Layouts are drawn for a width of 1080 and the stage has 720, so lengths shrink to two
    // thirds: x 30 becomes 20. Some cases pin down what is passed over, such as the blend mode
    // overlay, the alpha of a text field or the width of a background picture. A textfield without
    // a textType and a layerobject on its own build nothing.
    const std::pair<const char*, bool (*)(Object)> cases[] = {
        {"<point x='30' alpha='0'/>", [](Object it) { return it->x() == 20 && it->alpha() == 0; }},
        {"<point visible='' touchable='TRUE'/>", [](Object it) { return !it->visible() && !it->touchable(); }},
        {"<point blendMode='overlay' alpha=''/>",
         [](Object it) { return it->blendMode() == Blend::normal && it->alpha() == 1; }},
        {"<point filters='type=bevel;type=blur,blurX=4'/>",
         [](Object it) { return it->filter()->effects()[0].index() == 0; }},
        {"<point filters='type=blur' colorMode='tint'/>",
         [](Object it) { return it->filter()->effects()[0].index() == 2; }},
        {"<textfield textType='static' filters='type=dropShadow,blurX=2,blurY=4,quality=high,strength=200,inner=true,"
         "hideObject=true;type=glow,blurX=3,knockout=true'/>",
         [](Object it) {
             // Blur lengths aren't scaled down. A blurX without a blurY counts for both, quality
             // high means 3 rounds and no quality means 1, and a strength of 200 is a percentage,
             // hence 2.
             const auto filters = as<UITextField>(it)->textFilters();
             const auto shadow = std::get<Filter::Halo>(filters.at(0)->effects()[0]);
             const auto glow = std::get<Filter::Halo>(filters.at(1)->effects()[0]);
             return shadow.blur.reach == Point{2, 4} && shadow.blur.rounds == 3 && shadow.strength == 2 &&
                    shadow.inner && shadow.object == Filter::Halo::hidden && glow.blur.reach == Point{3, 3} &&
                    glow.blur.rounds == 1 && !glow.inner && glow.object == Filter::Halo::cutOut;
         }},
        {"<point clipRect='0,0,30,30'/>", [](Object it) { return !as<Container>(it)->clipRect(); }},
        {"<point clipRect='0,0,30,60' colorMode='no'/>",
         [](Object it) {
             return as<Container>(it)->clipRect() == Rect{0, 0, 20, 40};
         }},
        {"<image texture='7/a.jpg' bg='true' width='900'/>",
         [](Object it) { return it->width() == 30 && !it->touchable(); }},
        {"<button width='300' scaleX='2'><up/></button>", [](Object it) { return it->width() == 100; }},
        {"<textfield textType='static' alpha='0.2' textValue='a&amp;b'/>",
         [](Object it) { return it->alpha() == 1 && !it->touchable() && as<UITextField>(it)->text() == "a&b"; }},
        {"<textfield textType='input' lineType='password'/>", [](Object it) { return as<TextInput>(it)->password(); }},
        {"<buttonsprite><point name='selectObject'/></buttonsprite>",
         [](Object it) { return as<ButtonSprite>(it)->count() == 1; }},
        {"<toggleswitch/>", [](Object it) { return !as<ToggleSwitch>(it)->isSelected(); }},
        {"<spine spineId='50001'/>", [](Object it) { return as<SkeletalAnimation>(it)->hasAnimation("idle"); }},
        {"<effect effectId='100' frameRate='9'/>",
         [](Object it) { return animationOf(it)->numFrames() == std::ssize(Assets::getTextureAtlas("100")->names()); }},
        {"<textfield/>", [](Object it) { return !it; }},
        {"<layerobject><point/></layerobject>", [](Object it) { return !it; }},
        {"<progressbar clip='false'/>", [](Object it) { return as<ClipProgressBar>(it)->value() == 0.5; }},
        {"<slider direct='V'/>", [](Object it) { return as<Slider>(it)->vertical() && as<Slider>(it)->value() == 50; }},
        {"<list direct='H'/>", [](Object it) { return as<List>(it)->scrollsX() && !as<List>(it)->scrollsY(); }},
        {"<displaygroup toggle='true'><status/><status><point/><no/></status></displaygroup>",
         [](Object it) { return as<ToggleDisplayGroup>(it)->displays().at(1).size() == 1; }},
    };
    for (const auto& [node, holds] : cases) EXPECT_TRUE(holds(build(node))) << node;
}

TEST_F(LayoutTest, AButtonFindsItsLabelAndTogglesOnlyWithASelectedLook) {
    const auto button = build<ZizodButton>(R"(<button width="90" height="30" gray="true">
        <hover><icon><textfield textType="static" textValue="later"/></icon></hover>
        <up><icon><image texture="a"/><textfield textType="static" textValue="first"/></icon>
            <selectedskin><image texture="b"/></selectedskin></up></button>)");
    EXPECT_EQ(button->label(), "first");
    EXPECT_TRUE(as<ClipImage>(button->defaultIcon()));
    // The selectedskin is what makes this a toggle; the manualbutton below has none. Gray changes
    // the look alone, so the button stays enabled.
    EXPECT_TRUE(button->isToggle() && button->gray() && button->isEnabled());
    // A width of 90 is 60 on the stage, and the hover text, which has no width of its own, takes
    // the whole of it.
    EXPECT_EQ(button->look(ZizodButton::hover).label->width(), 60);
    EXPECT_FALSE(
        build<ZizodButton>("<manualbutton><up><skin><image texture='a'/></skin></up></manualbutton>")->isToggle());
}

TEST_F(LayoutTest, NodesFollowTheStagesHeightAndKeepWhatCodeDoes) {
    const auto screen = build<UISprite>(R"(<sprite><point y="1800" follow="bottom"/><point follow="middle"/>
        <list height="600" follow="0.25,0.5"/><scale9image texture="a" width="1080" height="1920" follow="cover"/>
        <list y="1200" width="1080" height="300" follow="bottom across"/></sprite>)");
    screen->at(1)->y(10);
    // The stage grows from 1280 to 1680, by 400. Bottom adds all of it, 1200 + 400 = 1600; middle
    // adds half to the 10 that code has set, giving 210. The list is 400 high at the start: a
    // quarter of the growth moves it and a half stretches it, so it ends at 100 + 400 + 200 = 700.
    resizeStage(highestStage);
    EXPECT_NEAR(screen->at(0)->y(), 1600, 1e-6);
    EXPECT_NEAR(screen->at(1)->y(), 210, 1e-6);
    EXPECT_NEAR(screen->at(2)->bounds().bottom(), 700, 1e-6);
    const Rect cover = screen->at(3)->bounds();
    EXPECT_NEAR(cover.bottom(), 1680, 1e-6);
    EXPECT_NEAR(cover.x + cover.width / 2, 360, 1e-6);
    // Back at 1280 the first values return, so the shifts don't add up over several changes of
    // size.
    resizeStage(1280);
    EXPECT_NEAR(screen->at(0)->y(), 1200, 1e-6);
    EXPECT_NEAR(screen->at(3)->bounds().width, 720, 1e-6);
    resizeStage(lowestStage);
    const Rect across = screen->at(4)->bounds();
    EXPECT_NEAR(across.width, 720 * 1280.0 / lowestStage, 1e-6);
    EXPECT_NEAR(across.x + across.width / 2, 360, 1e-6);
}

TEST_F(LayoutTest, KeyFramesBecomeATable) {
    // Keys count frames from 1 and the strings from 0, and d shrinks to two thirds, so i=5 with
    // d=6 is a 4 at index 4. A tween fills the frames between keys; without one they are hidden,
    // except for the last frame, which shows the last key. A key with e hides the object until the
    // next key.
    const std::pair<const char*, const char*> cases[] = {
        {"tween='true'><f i='1' d='0'/><f i='5' d='6'/>", "0123444444"},
        {"><f i='1' d='0'/><f i='5' d='6'/>", "0...4....4"},
        {"tween='true'><f i='1' d='3'/><f i='4' e='true'/><f i='7' d='0'/>", "222...0000"},
    };
    for (const auto& [keys, expected] : cases) {
        const auto tween = build<FrameTween>(std::string("<frametween frameCount='10' frameRate='10' ") + keys +
                                             "<tweenobject><point/></tweenobject></frametween>");
        const auto moved = tween->tweenObject();
        EXPECT_EQ(onEachFrame(*tween, [&] { return moved->visible() ? '0' + std::lround(moved->x()) : '.'; }),
                  expected);
    }
}

TEST_F(LayoutTest, TweensShareTheirTableOnlyUnderAnId) {
    const auto parser = parserOf("<frametween frameRate='1' fid='3'/><frametween frameRate='1'/>");
    const auto one = parser->parseUI(), other = parser->parseUI();
    const auto table = [](const auto& view, int index) { return &as<FrameTween>(view->at(index))->frameDatas(); };
    EXPECT_EQ(table(one, 0), table(other, 0));
    EXPECT_NE(table(one, 1), table(other, 1));
}

TEST_F(LayoutTest, LayersRunOnTheClockOfTheirCombination) {
    const auto combined = build<CombineAnimation>(R"(<combineanimation frameRate="10" eventInfo="3:hit,5">
        <movieclip textures="a;b;;" frameRate="10" loop="true"/>
        <layerobject frameOffset="2" invisibleAtStop="true"><movieclip textures="a;b;" frameRate="10"/></layerobject>
        <layerobject frameOffset="5" frameCount="8"><image name="still" texture="a"/></layerobject>
        <rectmasktween frameCount="5" frameRate="10"><masked><image texture="a"/></masked>
            <rect i="1" w="0" h="9"/><rect i="3" w="6" h="9"/><rect i="5" e="true"/></rectmasktween>
        <particle particleId="1"/></combineanimation>)",
                                                  "particles='1'");
    const auto widths = [&](int index) {
        const auto layer = combined->at(index);
        return onEachFrame(*combined, [&] { return layer->visible() ? '0' + int(layer->width()) / 10 : '.'; });
    };
    // The first layer has three frames, the last of them empty, and starts over. The second begins
    // at frame 2 and is hidden after its two pictures. The third stands from frame 5 up to the end
    // of the whole at 8.
    EXPECT_EQ(widths(0), "34.34.34");
    EXPECT_EQ(widths(1), "..34....");
    EXPECT_EQ(widths(2), ".....333");
    const auto clipped = as<ClipImage>(as<Container>(combined->at(3))->at(0));
    // The widths 0 and 6 become 0 and 4, with 2 in between. The 4 holds until the key with e takes
    // the clip away, and after its five frames the tween starts over.
    EXPECT_EQ(onEachFrame(*combined, [&] { return clipped->clipRect() ? '0' + int(clipped->clipRect()->width) : '.'; }),
              "0244.024");
    EXPECT_EQ(combined->getAnimation("still"), combined->at(2));
    EXPECT_EQ(combined->getFrameEventAt(2), "hit,5");
    // The combination drives its layers; on the clock as well, they would advance twice.
    EXPECT_FALSE(FrameClock::get().contains(*animationOf(combined->at(0))));
}

TEST_F(LayoutTest, AnEmptyFirstFramePlaysOnButAHiddenAnimationWaits) {
    const auto combined = build<CombineAnimation>(
        "<combineanimation frameRate='10'><movieclip textures=';a;b;' frameRate='10'/></combineanimation>");
    const auto layer = combined->at(0);
    // The empty picture hides the layer in frame 0, and that must not be taken for an animation
    // hidden on purpose, which waits for play as the one below does.
    EXPECT_EQ(onEachFrame(*combined, [&] { return layer->visible() ? '0' + int(layer->width()) / 10 : '.'; }), ".34");

    const auto hidden = build<ImageSequence>("<movieclip textures='a;b;' frameRate='10' visible='false'/>");
    hidden->advanceTime(0.15);
    EXPECT_FALSE(hidden->visible());
    hidden->play();
    hidden->advanceTime(0.15);
    EXPECT_TRUE(hidden->visible());
}

TEST_F(LayoutTest, AnImageSequenceKeepsItsClipFromPictureToPicture) {
    const auto sequence = build<ImageSequence>("<movieclip textures='a;b;' frameRate='10'/>");
    const auto first = sequence->texture();
    sequence->clipRect(Rect{0, 0, 6, 9});
    // After 0.15 seconds at 10 frames a second the second picture is shown. It is 40 wide, so the
    // width stays 6 only if the clip holds for it too.
    sequence->advanceTime(0.15);
    ASSERT_NE(sequence->texture(), first);
    EXPECT_EQ(sequence->width(), 6);
}

TEST_F(LayoutTest, AParticleTweenCarriesTheEmitter) {
    const auto tween =
        build<ParticleFrameTween>(R"(<frametween type="particle" frameCount="61" frameRate="60" tween="true">
        <tweenobject><particle particleId="1" x="99"/></tweenobject><f i="1" d="0"/><f i="61" d="90"/></frametween>)",
                                  "particles='1'");
    stage().add(tween);
    // The way from 0 to 90, which is 60 on the stage, takes 60 steps in one second, so it is one
    // unit a frame, and 0.31 seconds reach frame 18. The emitter is moved rather than the particle
    // object, whose own x of 99 is ignored.
    step(0.31);
    EXPECT_NEAR(tween->particle()->emitterX(), 18, 1e-6);
    EXPECT_EQ(tween->particle()->x(), 0);
    EXPECT_GT(tween->particle()->particleCount(), 0);
    tween->particle()->stop();
    EXPECT_EQ(tween->particle()->particleCount(), 0);
}

TEST_F(LayoutTest, AFigureLoaderShowsOnlyItsNewestFigure) {
    const auto loader = show<SkeletalLoader>(0), closed = show<SkeletalLoader>();
    int completions = 0;
    loader->addEventListener(scope, "complete", [&] { ++completions; });
    // The first figure is replaced before it is shown, and the second has its data at once. When
    // the data of 11026 arrives after all, there must still be one child and one completion.
    loader->skeletonId(11026);
    loader->skeletonId(50001);
    ASSERT_TRUE(loader->skeleton() && loader->skeleton()->data());
    closed->skeletonId(50001);
    closed->dispose();
    ASSERT_TRUE(runUntil([] { return SkeletalAnimation::canInit("11026"); }));
    pass(0.1);
    EXPECT_EQ(completions, 1);
    EXPECT_EQ(loader->count(), 1);
    EXPECT_FALSE(closed->skeleton());

    const auto data = loader->skeleton()->data();
    EXPECT_EQ(make<SkeletalAnimation>("50001", 1, 60)->data(), data);
    SkeletalAnimation::removeSkeletalDataFromCache("50001");
    EXPECT_NE(make<SkeletalAnimation>("50001", 1, 60)->data(), data);
}

TEST_F(LayoutTest, AMissingPictureIsEmptyAndReportedOnce) {
    const auto parser = parserOf(R"(<link name="it"><sprite><image texture="lost"/><scale9image texture="lost"/>
        <anymask name="m"><mask><image texture="lost"/></mask><masked><image texture="a"/></masked></anymask></sprite></link>)");
    // Two copies with three uses of the lost picture apiece come to six, but the log line may
    // stand there once. The capture makes sure that drawing copes with the gap too.
    for (int i = 0; i < 2; ++i) stage().add(parser->createDisplayObjectByLink("it"));
    stage().capture();
    EXPECT_EQ(std::ranges::count(complaints, "Layout 7.ui lacks the picture \"lost\""), 1);
}

TEST_F(LayoutTest, ADamagedLayoutIsNamed) {
    for (const char* node : {"<movieclip/>", "<frametween frameRate='1'><f i='2000000000'/></frametween>",
                             "<combineanimation frameRate='1'><point layerIndex='-1'/></combineanimation>"})
        EXPECT_THAT([&] { build(node); }, ThrowsMessage<BadDocument>(HasSubstr("7.ui"))) << node;

    std::string reported;
    // A failed load is reported to the loop rather than thrown at the caller, so the handler is
    // swapped for the time of the load and put back before the checks.
    const auto former = std::exchange(Loop::get().onError, [&](auto error) { reported = errorText(error); });
    load(scope, "404.ui");
    Loop::get().onError = former;
    EXPECT_THAT(reported, HasSubstr("404.ui"));
    EXPECT_FALSE(CommonUIs::isReady("404.ui"));
}

TEST_F(LayoutTest, APatchedLayoutThatLacksAChildOfItsViewClassIsNamed) {
    // The view class of tip expects a text called descTxt. The first content lacks it and the
    // second has a point by that name; both errors must name the layout and the child.
    for (const char* content : {"<point name='other'/>", "<point name='descTxt'/>"}) {
        const auto parser = make<JsonUIParser>("114.ui");
        const auto patched = documentOf("<link name='tip'><sprite>" + std::string(content) + "</sprite></link>");
        parser->loadUIByData(scope, std::make_shared<LayoutDocument>(patched), {});
        EXPECT_THAT([&] { parser->createDisplayObjectByLink("tip"); },
                    ThrowsMessage<BadDocument>(AllOf(HasSubstr("114.ui"), HasSubstr("descTxt"))));
    }
}

TEST_F(LayoutTest, NoNumberInALayoutHangsOrCrashesTheClient) {
    const std::string nodes[] = {
        "<image texture='a' x='#' scaleX='#' skewY='#' alpha='#' colorMode='tint' tintPercent='#' clipRect='#,#,#,#'/>",
        "<image texture='a' filters='type=dropShadow,distance=#,angle=#,blurX=2,color=#'/>",
        "<scale9image texture='a' width='#' height='#' rectLeft='#' rectRight='9' rectTop='3' rectBottom='#'/>",
        "<textfield textType='static' textValue='ab 牌' width='90' height='90' size='#'/>",
        "<textfield textType='static' textValue='ab 牌' width='#' height='#' size='#' lineSpacing='#'/>",
        "<textfield textType='static' textValue='ab' width='90' height='90' letterSpacing='#'"
        " filters='type=glow,blurX=2,strength=#'/>",
        "<textinput width='#' height='#'><textfield><textfield x='#' size='#' textValue='a'/></textfield></textinput>",
        "<button width='#' height='#'><up><skin><image texture='a'/></skin></up></button>",
        "<list width='#' height='#'/>",
        "<point follow='#,#'/>",
        "<anymask><mask><image texture='a' scaleX='#'/></mask><masked><image texture='b'/></masked></anymask>",
        "<movieclip textures='a;b;' loop='true' frameRate='#'/>",
        "<movieclip textures='a;b;' loop='true' frameRate='60' frameCount='#' eventInfo='#:,;2:,'/>",
        "<frametween frameRate='#' frameCount='9' loop='true'><tweenobject><point/></tweenobject><f i='1' d='#'/>"
        "</frametween>",
        "<rectmasktween frameRate='9' frameCount='#'><masked><point/></masked><rect i='#' w='#'/></rectmasktween>",
        "<combineanimation frameRate='60'><layerobject frameOffset='#' frameCount='#'><point/></layerobject>"
        "<layerobject frameOffset='#'><spine spineId='#'/></layerobject></combineanimation>"};
    // Besides zero and a negative number these are values next to nothing, past 16 bits, at both
    // ends of a 32-bit integer and beyond any integer type, so a cast or a size made from them
    // unchecked would come to light.
    for (const char* number : {"0", "-1", "1e-300", "70000", "2147483647", "-2147483648", "1e300", "-1.7e308"}) {
        const auto screen = show<Container>();
        for (const std::string& node : nodes) {
            try {
                screen->add(build(replaced(node, "#", number)));
            } catch (const BadDocument&) { // To refuse it is as good as to show it.
            }
        }
        // Building is not enough: the step runs the animations and the capture draws, and a bad
        // number may be used there for the first time.
        step(0.1);
        stage().capture();
        screen->dispose();
    }
}

TEST_F(LayoutTest, ADamagedBundleIsNamed) {
    const Bytes good = files::read(files::locate("res/ui/ui.bin")).value();
    const Value noLayout = Value::map({{"uis", Value::map({{"7.ui", 5}})}});
    for (const Bytes& file : {Bytes(), good.substr(0, good.size() / 2), deflate("no object"),
                              deflate(writeAmf(Value::list())), deflate(writeAmf(noLayout))})
        EXPECT_THAT([&] { useLayoutBundle(file); }, ThrowsMessage<BadDocument>(HasSubstr("ui.bin")));

    // Sixty shared lists stand for more nodes than any memory holds.
    Value tree = Value::list();
    // A level holds the one below it twice, so 61 lists stand for 2 to the power of 60 at the
    // bottom once they are written out.
    for (int level = 0; level < 60; ++level) tree = Value::list({tree, tree});
    // 5000 tweens of 36000 frames would ask for 180 million frames in all.
    const Value longTweens = Value::list(Value::Items(5000, Value::map({{"frameCount", "36000"}})));
    Value::Members attributes;
    for (int i = 0; i < 20000; ++i) attributes.emplace_back("a" + std::to_string(i), "1");
    for (const Value& body : {tree, longTweens, Value::list({Value::map(attributes)})}) {
        const Value layouts = Value::map({{"7.ui", Value::map({{"json", Value::map({{"ui", body}})}})}});
        const Value bomb = Value::map({{"uis", layouts}});
        EXPECT_THAT([&] { readBundleForm(bomb, "ui.bin"); }, ThrowsMessage<BadDocument>(HasSubstr("7.ui")));
    }
}

} // namespace
} // namespace zizod
