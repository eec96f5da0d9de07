/*
 * Writes small files into a temporary folder, loads them through an AssetManager and checks the
 * resulting textures, data and log lines; particles and skeletons are built directly from text.
 * queue() stores a file and enqueues it, and load() then runs the loop until the reported ratio
 * reaches 1. The fixture collects the log in a string, so that a test can look for the place named
 * in an error.
 */
#include "base/log.h"
#include "display/asset_manager.h"
#include "display/image.h"
#include "display/particle_system.h"
#include "display/skeleton.h"
#include "display/stage_fixture.h"
#include "platform/json.h"
#include "platform/run_until.h"
#include "platform/temporary_storage.h"

#include <gmock/gmock.h>

namespace zizod {
namespace {

using namespace testing;

struct AssetsTest : StageFixture {
    // The sink writes into log through this fixture, so the former sink must be back before the
    // members go; the destructor's body runs ahead of their destruction.
    ~AssetsTest() override { redirectLog(formerLog); }

    // Folder, ending and query must not become part of an asset's name: the tests ask for plain ui
    // or icon.
    void queue(const std::string& file, const Bytes& content) {
        files::write(folder.path() / file, content);
        assets->enqueueWithName((folder.path() / file).string() + "?r=0.5");
    }
    std::vector<double> load() {
        std::vector<double> ratios;
        assets->loadQueue(scope, [&](double ratio) { ratios.push_back(ratio); });
        // The callback refers to the local ratios, so the function waits here for the last report
        // before it returns them.
        EXPECT_TRUE(runUntil([&] { return !ratios.empty() && ratios.back() == 1; }));
        return ratios;
    }
    static Bytes picture() { return writePng({8, 8, std::vector(64, 0xFFFFFFFF)}); }
    static Ref<SkeletonData> figure(const std::string& json) {
        const auto parts = readXml(R"(<TextureAtlas><SubTexture name="dot" width="8" height="8"/></TextureAtlas>)");
        return SkeletonData::read(readJson(json), *make<Atlas>(plainTexture(8, 8), *parts), 0.5, "7.json");
    }

    TemporaryStorage folder;
    Ref<AssetManager> assets = make<AssetManager>();
    std::string log;
    LogSink formerLog = redirectLog([this](std::string_view line) { log += line; });
};

TEST_F(AssetsTest, FilesBecomeWhatTheirKindSaysInAnyOrder) {
    // Sizes are divided by the scale of 2, so b is 8 / 2 = 4 wide. The picture comes later in the
    // queue and is found although its ending is in capitals there.
    queue("icon.xml", R"(<TextureAtlas imagePath="all.png" scale="2"><SubTexture name="b" width="8" height="4"/>
                         <SubTexture name="C" width="1" height="1"/></TextureAtlas>)");
    queue("all.PNG", picture());
    queue("figure.json", R"({"width": 3})");
    queue("ui.bin", "bytes");
    EXPECT_TRUE(assets->isQueued("ui"));
    EXPECT_THAT(load(), ElementsAre(0.25, 0.5, 0.75, 1));

    EXPECT_EQ(assets->getTexture("b")->width(), 4);
    EXPECT_THAT(assets->getTextureAtlas("icon")->names(), ElementsAre("b", "C"));
    EXPECT_EQ((*assets->getObject("figure"))["width"].number(), 3);
    EXPECT_EQ(*assets->getByteArray("ui"), "bytes");
    assets->remove("icon");
    EXPECT_FALSE(assets->getTexture("b"));
}

TEST_F(AssetsTest, GreyAndOpaquePartsOfAPictureTakeLessMemoryAndLookTheSame) {
    constexpr int side = 300, each = side * side / 3;
    Bitmap plain{side, side, std::vector<uint32_t>(side * side)};
    for (uint32_t i = 0; i < plain.pixels.size(); ++i) {
        // Shades run from 1 to 100; shade 100 gives the channels 100, 50 and 33. The first third
        // of the pixels is grey and translucent, the second coloured and opaque, the last coloured
        // and translucent.
        const uint32_t shade = i * 7 % 100 + 1, colour = shade | shade / 2 << 8 | shade / 3 << 16;
        plain.pixels[i] = i < each       ? shade * 0x010101 | 0xB0000000
                          : i < 2 * each ? colour | 0xFF000000
                                         : colour | 0xB0000000;
    }
    queue("mixed.png", writePng(plain));
    load();
    const auto loaded = assets->getTexture("mixed");
    // At four bytes a pixel the 90000 pixels would need 360000 bytes; the bound is 315000.
    EXPECT_LT(loaded->bytes(), side * side * 3.5);

    const auto image = show<Image>(loaded);
    const Bitmap ours = stage().capture();
    image->texture(Texture::from(readPicture(writePng(plain))));
    EXPECT_EQ(ours.pixels, stage().capture().pixels);
}

TEST_F(AssetsTest, AFiguresAtlasMayBePlainText) {
    // A blank line, a carriage return and doubled spaces are accepted. The rotated arm of 8 by 2
    // swaps its sides, so it is 2 / 2 = 1 wide.
    queue("7.atlas", "scale 2\r\n\nbody  0 0 8 4\narm 0 4 8 2 rotated\n");
    queue("7.png", picture());
    load();
    EXPECT_EQ(assets->getTexture("body")->width(), 4);
    EXPECT_EQ(assets->getTexture("arm")->width(), 1);
}

TEST_F(AssetsTest, BrokenFilesAreNamedWithTheirPlaceAndTheBatchEnds) {
    int failures = 0;
    assets->addEventListener(scope, "ioError", [&] { ++failures; });
    // Forty bytes end inside the chunk that follows the PNG header.
    queue("cut.png", picture().substr(0, 40));
    queue("open.xml", "<a>\n<b></a>");
    queue("bad.json", "{\n\n,}");
    queue("wide.png", picture());
    // The part would end at 7 + 2 = 9 in a picture that is 8 wide.
    queue("wide.xml", "<TextureAtlas>\n<SubTexture name='far' x='7' width='2' height='1'/></TextureAtlas>");
    queue("alone.xml", "<TextureAtlas imagePath='none.png'/>");
    queue("short.atlas", "\nbody 0 0 8");
    assets->enqueueWithName("missing.png");
    load();
    EXPECT_EQ(failures, 7);
    for (const auto* told : {"cut.png", "open.xml:2", "bad.json:3", "wide.xml: line 2: \"far\"", "alone.xml",
                             "missing.png", "short.atlas: line 2"})
        EXPECT_THAT(log, HasSubstr(told));
}

TEST_F(AssetsTest, AnEmptyQueueReportsAtOnceAndAnEndedScopeOnlySilencesTheReport) {
    double ratio = 0;
    assets->loadQueue(scope, [&](double now) { ratio = now; });
    EXPECT_EQ(ratio, 1);

    queue("late.png", picture());
    assets->loadQueue(scope, [](double) { FAIL(); });
    // Ending the scope drops the callback, but the loading goes on and the texture still arrives.
    scope.end();
    EXPECT_TRUE(runUntil([&] { return bool(assets->getTexture("late")); }));
}

TEST_F(AssetsTest, ParticlesStayBehindTheirEmitterAndRunOut) {
    const auto sparks = show<ParticleSystem>(readXml(R"(<particles count="10" duration="1"><life value="1"/>
        <startColour value="#ff0000"/></particles>)"),
                                             plainTexture(8, 8));
    sparks->place(50, 50);
    sparks->start();
    // Ten particles that live one second make ten a second, so 0.55 seconds bring five.
    sparks->advance(0.55);
    EXPECT_EQ(sparks->particleCount(), 5);
    sparks->emitterX(100);
    sparks->advance(0.2);
    const Bitmap picture = stage().capture();
    EXPECT_EQ(colourAt(picture, 50, 50), 0xFF0000);
    EXPECT_EQ(colourAt(picture, 150, 50), 0xFF0000);

    // At 1.25 seconds the duration of 1 is over, but the particles born last are still alive; at
    // 2.25 they are gone too.
    sparks->advance(0.5);
    EXPECT_FALSE(sparks->emitting() || sparks->complete());
    sparks->advance(1);
    EXPECT_TRUE(sparks->complete());
}

TEST_F(AssetsTest, FaultyParticlesShowNothing) {
    const auto sparks =
        make<ParticleSystem>(readXml("<particles>\n<life value='0'/></particles>"), plainTexture(8, 8), "7.xml");
    sparks->start();
    sparks->advance(1);
    EXPECT_EQ(sparks->particleCount(), 0);
    EXPECT_THAT(log, HasSubstr("7.xml: line 2"));
}

TEST_F(AssetsTest, AFigureFollowsItsBonesAndTellsOfEachEnd) {
    const auto skeleton = show<Skeleton>(figure(R"({"width": 100, "height": 200,
        "bones": [{"name": "root"}, {"name": "hand", "parent": "root", "x": 100}],
        "slots": [{"name": "hand", "bone": "hand", "attachment": "dot", "colour": "#00ff00"}],
        "animations": {"swing": {"bones": {"root": {"rotation": [[0, 0], [2, 180]]}}}}})"));
    std::vector<std::string> ended;
    skeleton->addEventListener(scope, "animationEnd",
                               [&](Event& event) { ended.push_back(*event.get<std::string>()); });
    skeleton->place(100, 100);
    skeleton->setAnimationByName(0, "swing", true);
    skeleton->setAnimationByName(0, "unknown", false);
    // At scale 0.5 the hand is 50 away from the root. Three seconds are one and a half rounds of
    // 2, thus 90 degrees, which puts it at (100, 150). The unknown name has not stopped the swing.
    skeleton->advance(3);
    EXPECT_EQ(colourAt(stage().capture(), 100, 150), 0x00FF00);
    // The bounds come from the given size, halved to 50 by 100, with the origin in the middle of
    // the lower edge; the pose does not count.
    EXPECT_EQ(skeleton->bounds(), (Rect{75, 0, 50, 100}));

    skeleton->setAnimationByName(0, "swing", false);
    skeleton->advance(3);
    // An animation that does not loop ends once and keeps its last pose, 180 degrees, so this
    // further time adds no event.
    skeleton->advance(3);
    EXPECT_EQ(colourAt(stage().capture(), 50, 100), 0x00FF00);
    EXPECT_THAT(ended, ElementsAre("swing", "swing"));
}

TEST_F(AssetsTest, AnUnusableFigureIsRefusedWithItsPlace) {
    const std::pair<std::string, std::string> cases[] = {
        {R"([])", "at least one bone"},
        {R"({"bones": [{"name": "a", "parent": "a"}]})", "bone a: there is no earlier bone"},
        {R"({"bones": [{"name": "a"}], "slots": [{"name": "s", "bone": "a", "attachment": "hat"}]})",
         "slot s: the atlas"},
        {R"({"bones": [{"name": "a"}], "animations": {"go": {"bones": {"a": {"x": []}}}}})", "animation go, x of a"},
        {R"({"bones": [{"name": "a"}], "animations": {"go": {"bones": {"a": {"y": [[1, 0], [0, 0]]}}}}})",
         "must rise"}};
    for (const auto& [json, told] : cases) {
        log.clear();
        EXPECT_FALSE(figure(json));
        EXPECT_THAT(log, AllOf(StartsWith("7.json: "), HasSubstr(told)));
    }
}

} // namespace
} // namespace zizod
