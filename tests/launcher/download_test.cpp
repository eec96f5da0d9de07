/*
 * Runs the archive download and its unpacking against local sockets and temporary folders. In
 * Download, a server hands out the archive until its allowance of answers is spent, and the
 * loader's three listeners set ratio, stalls and result, which the tests wait for. In Unpack, an
 * archive is unpacked over a folder that already holds two files, and the whole tree is compared
 * with what is expected.
 */
#include "launcher/update/full_break_point_loader.h"
#include "launcher/update/res_unzip.h"
#include "platform/app.h"
#include "platform/run_until.h"
#include "platform/temporary_storage.h"
#include "practice/http_server.h"

#include <gmock/gmock.h>

#include <random>

namespace zizod::launcher {
namespace {

// The generator starts from its default seed at each call, so the bytes are the same in every run.
Bytes noise(size_t size) {
    Bytes bytes(size, 0);
    std::ranges::generate(bytes, std::minstd_rand());
    return bytes;
}

struct Download : testing::Test {
    ~Download() override { loader->dispose(); }

    // Port 0 means the fixture's own server. Storage folder and archive name stay the same, so a
    // second start finds the parts that the first one left.
    void start(int port = 0) {
        if (loader) loader->dispose();
        loader = make<FullBreakPointLoader>(
            "http://127.0.0.1:" + std::to_string(port ? port : server.port()) + "/", "a.zip", storage.path(),
            FullBreakPointLoader::Listeners{[this](double now) { ratio = now; }, [this](auto) { ++stalls; },
                                            [this](Bytes all) { result = all; }});
    }
    // Compares with the archive as it is now, so a test that changes it changes the expectation
    // too.
    bool arrives() {
        return runUntil([this] { return result.has_value(); }) && result == archive;
    }
    bool stallsFor(int times) {
        return runUntil([&] { return stalls == times; });
    }
    int64_t stored() const {
        int64_t sum = 0;
        for (const auto& file : std::filesystem::directory_iterator(storage.path())) sum += file.file_size();
        return sum;
    }
    // An empty answer stands for a failure once the allowance is spent. Requests without a range
    // are answered but add nothing to served.
    std::optional<Bytes> serve(const practice::HttpServer::Request& request) {
        if (answers-- <= 0) return {};
        if (request.range) served += request.range->size();
        return archive;
    }

    TemporaryStorage storage;
    // 750,023 bytes, which leaves 3 over when divided by five.
    Bytes archive = noise(5 * 150'004 + 3);
    int answers = 1000, stalls = 0;
    int64_t served = 0;
    double ratio = 0;
    std::optional<Bytes> result;
    // Declared after the archive and the counters, so they exist before the first request and
    // outlive the last.
    practice::HttpServer server{0, [this](const auto& request) { return serve(request); }};
    Ref<FullBreakPointLoader> loader;
};

TEST_F(Download, JoinsTheRangesOfAnySizeAndLeavesNoFile) {
    for (const size_t size : {3, 5, 5 * 50'002 + 3}) {
        archive = noise(size);
        // Otherwise the former result would end the wait at once and be compared with the new
        // archive.
        result.reset();
        start();
        EXPECT_TRUE(arrives()) << size;
        // The ratio told last is 0.99, even when all has arrived.
        EXPECT_DOUBLE_EQ(ratio, 0.99);
        EXPECT_TRUE(std::filesystem::is_empty(storage.path()));
    }
}

TEST_F(Download, AnotherRunFetchesOnlyWhatIsMissing) {
    answers = 13;
    start();
    ASSERT_TRUE(stallsFor(1));
    const int64_t missing = archive.size() - stored();
    // Makes sure that some bytes were kept; otherwise the second run would prove nothing.
    ASSERT_LT(missing, int64_t(archive.size()));
    // Gives a stalled loader twenty more frames in which a second stall would show up in the count
    // below.
    for (int frame = 0; frame < 20; ++frame) Loop::get().step(0);

    answers = 1000;
    served = 0;
    start();
    EXPECT_TRUE(arrives());
    // Equal numbers mean that no stored byte was asked for again.
    EXPECT_EQ(served, missing);
    EXPECT_EQ(stalls, 1);
}

TEST_F(Download, GoesOnAfterAFailedProbeAndAfterAChangeOfNetwork) {
    answers = 0;
    start();
    ASSERT_TRUE(stallsFor(1));
    answers = 4;
    loader->resume();
    ASSERT_TRUE(stallsFor(2));
    answers = 1000;
    // No resume() here: the event alone has to set the loader going.
    App::get().dispatchEventWith("network");
    EXPECT_TRUE(arrives());
}

TEST_F(Download, ALeftoverLongerThanItsRangeIsFetchedAnew) {
    // 200,000 bytes are more than a fifth of the archive, which is about 150,004, and none of them
    // can be kept.
    files::write(storage.path() / "1a.zip", Bytes(200'000, 'x'));
    start();
    EXPECT_TRUE(arrives());
}

// The server announces almost 10^12 bytes and sends two. The loader is expected to hand over an
// empty result, which is why the archive is cleared before arrives() compares.
TEST_F(Download, AnAbsurdLengthIsNotFetched) {
    Scope scope;
    Ref<TcpSocket> peer;
    const int port = TcpSocket::listen(scope, 0, [&](Ref<TcpSocket> socket) {
        (peer = socket)->onData = [&] { peer->write("HTTP/1.1 200 OK\r\nContent-Length: 999999999999\r\n\r\nPK"); };
    });
    start(port);
    archive.clear();
    EXPECT_TRUE(arrives());
}

struct Unpack : testing::Test {
    Unpack() {
        files::write(folder / "res/old", "old");
        files::write(folder / "res/both", "old");
    }
    // Throws if the unzip has not reported an end by the time the wait is over.
    bool unpack(Bytes archive, const std::string& replaces = "") {
        std::optional<bool> result;
        const auto unzip =
            make<ResUnzip>(folder, replaces, ResUnzip::Listeners{[](double) {}, [&](bool done) { result = done; }});
        unzip->loadBytes(std::move(archive), "a.zip");
        runUntil([&] { return result.has_value(); }, 0.03);
        return result.value();
    }
    // Walks the storage folder but names entries relative to the app folder inside it, so a file
    // written outside the app folder shows up too. Folders are listed with empty contents.
    std::set<std::string> everything() const {
        std::set<std::string> all;
        for (const auto& entry : std::filesystem::recursive_directory_iterator(storage.path()))
            all.insert(entry.path().lexically_relative(folder).string() + "=" + files::read(entry).value_or(""));
        return all;
    }

    TemporaryStorage storage;
    Path folder = storage.path() / "app";
};

TEST_F(Unpack, APatchAddsAndACopyOutReplaces) {
    const Bytes archive = writeZip({{"res/empty/", ""}, {"res/both", "new"}});
    EXPECT_TRUE(unpack(archive));
    EXPECT_EQ(everything(), (std::set<std::string>{".=", "res=", "res/both=new", "res/empty=", "res/old=old"}));
    EXPECT_TRUE(unpack(archive, "res"));
    EXPECT_EQ(everything(), (std::set<std::string>{".=", "res=", "res/both=new", "res/empty="}));
}

// Reading fills the first half of the scale: 4 and 8 of about 10 MiB, halved, give 0.2 and 0.4.
// Noise hardly compresses, so the archive stays that large.
TEST_F(Unpack, TellsHowFarAPackagedArchiveIsRead) {
    const Path archive = storage.path() / "packaged.zip";
    files::write(archive, writeZip({{"res/large", noise(10 << 20)}}));
    std::vector<double> told;
    bool unpacked = false;
    const auto unzip = make<ResUnzip>(
        folder, "",
        ResUnzip::Listeners{[&](double ratio) { told.push_back(ratio); }, [&](bool done) { unpacked = done; }});
    unzip->load(archive);
    ASSERT_TRUE(runUntil([&] { return unpacked; }, 0.03));
    EXPECT_THAT(told,
                testing::ElementsAre(testing::DoubleNear(0.2, 0.01), testing::DoubleNear(0.4, 0.01), 0.5, 0.5, 0.99));
}

TEST_F(Unpack, ABadArchiveChangesNothing) {
    Bytes damaged = writeZip({{"res/both", "new"}, {"res/last", noise(300)}});
    // Flips one bit in the contents of the second entry. The first is sound, so unpacking straight
    // into place would already have replaced res/both.
    damaged[damaged.find("res/last") + 100] ^= 1;
    const auto before = everything();
    for (const Bytes& archive : {Bytes("no archive"), damaged, writeZip({{"res/both", "new"}, {"../escaped", "x"}}),
                                 writeZip({{storage.path() / "absolute", "x"}}), writeZip({{"res/..", "x"}})}) {
        EXPECT_FALSE(unpack(archive, "res"));
        EXPECT_EQ(everything(), before);
    }
}

TEST_F(Unpack, AnEntryThatHasNoPlaceLeavesNoHalfPatch) {
    const auto before = everything();
    // Each name collides with something: a folder, a file used as a folder, the root itself or the
    // unpacker's own folder. The entry before it is good and must not stay behind.
    for (const char* name : {"res", "res/old/below", "res/old/", ".", ".unpacking/x"}) {
        EXPECT_FALSE(unpack(writeZip({{"first", "new"}, {name, ""}}))) << name;
        EXPECT_EQ(everything(), before) << name;
    }
    // With res replaced as a whole, the file old is no longer in the way.
    EXPECT_TRUE(unpack(writeZip({{"res/old/below", ""}}), "res"));
}

TEST_F(Unpack, AnArchiveCantRecordAVersion) {
    // The leading ./ spells the name differently from the path checked below; the archive is
    // accepted but the file is left out.
    EXPECT_TRUE(unpack(writeZip({{"./resVersion.txt", "9.9.999"}})));
    EXPECT_FALSE(files::exists(folder / "resVersion.txt"));
}

} // namespace
} // namespace zizod::launcher
