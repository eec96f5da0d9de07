/*
 * Checks file access and the small key-value store: which names may leave a root, what writing
 * creates and what a failure leaves, and that odd bytes and a damaged end do no harm to stored
 * values. Tests that write do so in a `TemporaryStorage`.
 */
#include "platform/files.h"
#include "platform/store.h"
#include "platform/temporary_storage.h"

#include <gmock/gmock.h>

namespace zizod {
namespace {

using namespace std::string_literals;

TEST(Files, NamesFromOutsideStayInsideTheirRoot) {
    // The path is resolved first, so "a/../b" is fine and "..b" is an ordinary name. "../root/b"
    // is refused although it would end up inside again.
    const std::pair<std::string, std::string> cases[] = {{"a/b.txt", "/root/a/b.txt"},
                                                         {"a/../b", "/root/b"},
                                                         {"..b", "/root/..b"},
                                                         {"../root/b", ""},
                                                         {"a/../../b", ""},
                                                         {"/etc/passwd", ""},
                                                         {"..", ""},
                                                         {"a\0/b"s, ""}};
    for (const auto& [name, expected] : cases) EXPECT_EQ(files::inside("/root", name), Path(expected)) << name;
    EXPECT_EQ(files::inside({}, "a"), Path());
    EXPECT_EQ(files::locate("zizod.mo?r=0.12"), files::at(files::application, "zizod.mo"));
}

TEST(Files, WritingMakesFoldersAndAFailureLeavesNothingBehind) {
    const TemporaryStorage storage;
    const Path file = files::at(files::storage, "deep/down/file");
    // The shorter second text must replace the longer one entirely, and the zero byte must survive
    // appending.
    EXPECT_TRUE(files::write(file, "a longer text") && files::write(file, "one") && files::append(file, "\0two"s));
    EXPECT_EQ(files::read(file), "one\0two"s);

    EXPECT_FALSE(files::write(file.parent_path(), "over a folder"));
    EXPECT_FALSE(files::read(file.parent_path()));
    // Two folders and the file make 3; a leftover temporary file would be a fourth.
    EXPECT_EQ(std::distance(std::filesystem::recursive_directory_iterator(storage.path()), {}), 3);
}

TEST(Store, KeepsAnyBytesForItsOwnerAlone) {
    const TemporaryStorage storage;
    const std::string odd = "\0\"\\\n \xFF"s;
    store::set(odd, odd);
    store::set("other", "1");
    EXPECT_EQ(store::get(odd), odd);
    EXPECT_EQ(store::get("unknown"), "");

    using std::filesystem::perms;
    const Path file = storage.path() / "local.store";
    EXPECT_EQ(std::filesystem::status(file).permissions(), perms::owner_read | perms::owner_write);

    // Imitates a write that was interrupted: the value has no closing quote. That entry is
    // ignored, and those before it stay readable.
    files::append(file, "\"cut\" \"sho");
    EXPECT_EQ(store::get("cut"), "");
    EXPECT_EQ(store::get("other"), "1");
}

} // namespace
} // namespace zizod
