/*
 * Takes the launcher's update from patches on the local site to files on disk. A test records or
 * packages a starting version, puts patches where the site serves them with offer(), and runs a
 * checker towards a target with check(). The checker sets done when the player may go on, whether
 * or not the update worked, so success is judged by the installed files, the recorded version and
 * the steps told to the kit.
 */
#include "launcher/installation.h"
#include "launcher/launcher_fixture.h"
#include "launcher/update/version_checker.h"
#include "platform/zip.h"
#include "ui/builder/launcher_layout.h"

namespace zizod::launcher {
namespace {

using testing::ElementsAre;

struct Update : LauncherFixture {
    Update() {
        configure(Params::AND);
        bool loaded = false;
        // No test here calls start(), so the layout is loaded by hand and waited for.
        loadLauncherLayout(scope, [&] { loaded = true; });
        runUntil([&] { return loaded; });
    }
    // Relies on each test having called check(), which makes the checker.
    ~Update() override { checker->dispose(); }

    // The name follows the system configured at this moment, for example
    // patch.and58.p1.all.all.zip, so configure() has to come first.
    void offer(int build, const Bytes& archive) {
        const std::string stem = Params::isIOS() ? "patch.ios" : "patch.and";
        files::write(storage.path() / "offered" / (stem + std::to_string(build) + ".p1.all.all.zip"), archive);
    }
    // Doesn't clear done; a test that checks more than once has to do so itself.
    void check(const std::string& version) {
        checker = make<VersionCheckerII>(VersionVO{"https://example.org/app", version, site.address() + "patches/"},
                                         [this] { done = true; });
        checker->check();
    }
    bool ends() {
        return runUntil([this] { return done; }, 0.03);
    }
    static std::string installed(const std::string& name) {
        return files::read(getResVersionBaseDir() / name).value_or("none");
    }

    Ref<VersionCheckerII> checker;
    bool done = false;
};

TEST_F(Update, CopiesThePackageOutAndThenPatchesInOrder) {
    const TemporaryStorage package(files::application);
    files::write(package.path() / "quenmark_full.zip", writeZip({{"res/a", "57"}, {"res/b", "57"}}));
    App::get().descriptor({.id = "app", .versionLabel = "1.0.57"});
    offer(58, writeZip({{"res/a", "58"}}));
    offer(59, writeZip({{"res/a", "59"}}));
    check("1.0.59");
    ASSERT_TRUE(ends());
    // File a went from 57 through 58 to 59, while b, in no patch, keeps the package's 57.
    EXPECT_EQ(installed("res/a") + installed("res/b"), "5957");
    // The recorded build is padded to three digits.
    EXPECT_EQ(getResVersion(), "1.0.059");
    EXPECT_THAT(kit->updates, ElementsAre(0, 1));
    EXPECT_FALSE(search::first("ProgressWin"));
}

// Builds 100001 and 100002 are served by patches 1 and 2: the hundred thousand doesn't count in a
// patch's number.
TEST_F(Update, AFreshInstallationWithoutAPackageGetsEveryPatch) {
    App::get().descriptor({.id = "app", .versionLabel = "1.0.100000"});
    for (const char* os : {Params::AND, Params::IOS}) {
        configure(os);
        done = false;
        offer(1, writeZip({{"res/a", "1"}}));
        offer(2, writeZip({{"res/b", "2"}}));
        check("1.0.100002");
        ASSERT_TRUE(ends());
        EXPECT_EQ(installed("res/a") + installed("res/b"), "12");
        EXPECT_EQ(getResVersion(), "1.0.100002");
    }
}

TEST_F(Update, StopsAtADamagedPatchAndKeepsTheLastGoodVersion) {
    writeResVersion("1.0.57");
    offer(58, writeZip({{"res/a", "58"}}));
    offer(59, "no archive");
    offer(60, writeZip({{"res/a", "60"}}));
    check("1.0.60");
    ASSERT_TRUE(sees("更新失败"));
    press("okBtn");
    EXPECT_TRUE(done);
    // Patch 58 stays in place and is recorded, and the good patch 60 is not applied over the gap.
    EXPECT_EQ(installed("res/a"), "58");
    EXPECT_EQ(getResVersion(), "1.0.058");
    EXPECT_THAT(kit->updates, ElementsAre(0, -1));
}

TEST_F(Update, ABadNetworkIsToldAndTheButtonGoesOn) {
    writeResVersion("1.0.57");
    offer(58, writeZip({{"res/a", "58"}}));
    // The site sends no bytes of a patch until the limit is lifted below.
    site.patchBytesLeft = 0;
    check("1.0.58");
    ASSERT_TRUE(sees("网络信号欠佳"));
    site.patchBytesLeft.reset();
    press("okBtn");
    EXPECT_TRUE(ends());
}

TEST_F(Update, TwoClientsOnOneFolderTakeTurns) {
    writeResVersion("1.0.57");
    offer(58, writeZip({{"res/a", "58"}}));
    auto other = claimFile(getResVersionBaseDir() / ".updating");
    check("1.0.58");
    ASSERT_TRUE(sees("另一个客户端"));
    EXPECT_EQ(getResVersion(), "1.0.57");
    // Dropping the claim is enough: the waiting checker goes on without a button.
    other = nullptr;
    ASSERT_TRUE(ends());
    EXPECT_EQ(getResVersion(), "1.0.058");
    // The checker has given its own claim back as well.
    EXPECT_TRUE(claimFile(getResVersionBaseDir() / ".updating"));
}

TEST_F(Update, WhatCantBeHadDoesNotKeepThePlayerOut) {
    writeResVersion("1.0.57");
    // Missing, empty, and from a server that sends no ranges.
    for (const std::optional<Bytes>& archive :
         {std::optional<Bytes>(), std::optional(Bytes()), std::optional(Bytes(99, 'x'))}) {
        done = false;
        // Offered files stay for the next pass, so the missing one has to be tried first.
        if (archive) offer(58, *archive);
        if (archive && !archive->empty()) site.patchBytesLeft = 0;
        check("1.0.58");
        ASSERT_TRUE(sees("网络信号欠佳"));
        press("okBtn");
        ASSERT_TRUE(sees("更新失败"));
        press("okBtn");
        EXPECT_TRUE(done);
        EXPECT_EQ(getResVersion(), "1.0.57");
    }
}

TEST_F(Update, AFullDiskIsToldAndTheButtonGoesOn) {
    writeResVersion("1.0.57");
    offer(58, writeZip({{"res/a", "58"}}));
    // The name of one of the download's part files. Writing to /dev/full fails as on a full disk,
    // and removing the link lets the next try write a real file.
    const Path part = getResVersionBaseDir() / "2patch.and58.p1.all.all.zip";
    std::filesystem::create_symlink("/dev/full", part);
    check("1.0.58");
    ASSERT_TRUE(sees("存储空间不足"));
    files::remove(part);
    press("okBtn");
    ASSERT_TRUE(ends());
    EXPECT_EQ(installed("res/a"), "58");
}

TEST_F(Update, AFailedCopyOutRecordsNoVersionOnIosEither) {
    configure(Params::IOS);
    const TemporaryStorage package(files::application);
    files::write(package.path() / "quenmark_full.zip", "no archive");
    App::get().descriptor({.id = "app", .versionLabel = "1.0.57"});
    check("1.0.59");
    press("okBtn");
    EXPECT_TRUE(done);
    // The player is let in, but no version is recorded, since nothing was copied out.
    EXPECT_EQ(getResVersion(), "");
}

TEST_F(Update, AnOldApplicationNeverGetsFurther) {
    writeResVersion("1.0.57");
    // The first number differs, which patches can't bridge, so done is not reached on either
    // system.
    check("2.0.57");
    EXPECT_TRUE(sees("新apk安装失败"));
    checker->dispose();

    configure(Params::IOS);
    writeResVersion("1.0.57");
    int opened = 0;
    // The app's browser is shared, so the former one is put back after the presses.
    const auto browser = std::exchange(App::get().browser, [&](const std::string&) { ++opened; });
    check("2.0.57");
    press("~确认");
    // A second press works because the window is still offered after the first has opened the
    // page.
    press("~确认");
    App::get().browser = browser;
    EXPECT_EQ(opened, 2);
    EXPECT_FALSE(done);
}

} // namespace
} // namespace zizod::launcher
