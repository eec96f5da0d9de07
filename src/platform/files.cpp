/*
 * Finds paths below four base folders, and reads, writes and moves what lies there. `at` takes its
 * root from `rootOf`, where an entry in `relocated` wins over the environment, and passes it to
 * `inside`, which turns down what climbs out. Writing goes through `put`. File system errors land
 * in a local error code and come out as false, 0 or an empty result, or are dropped.
 */
#include "platform/files.h"

#include <fcntl.h>
#include <unistd.h>

#include <array>
#include <cerrno>
#include <cstdlib>
#include <fstream>

namespace zizod::files {
namespace {

namespace fs = std::filesystem;

std::array<Path, 4> relocated;

Path fromEnvironment(const char* name) {
    const char* value = std::getenv(name);
    std::error_code error;
    // A variable that is set but empty counts as unset. A relative value is resolved against the
    // current directory.
    return value && *value ? fs::absolute(value, error) : Path();
}

Path programFolder() {
    std::error_code error;
    // The link is read on the first call only. If that fails the folder is empty, and `inside`
    // then gives empty paths.
    static const Path folder = fs::read_symlink("/proc/self/exe", error).parent_path();
    return folder;
}

Path storageFolder() {
    if (auto chosen = fromEnvironment("ZIZOD_STORAGE"); !chosen.empty()) return chosen;
    if (auto data = fromEnvironment("XDG_DATA_HOME"); !data.empty()) return data / "zizod";
    return at(home, ".local/share/zizod");
}

Path rootOf(Folder folder) {
    if (!relocated[folder].empty()) return relocated[folder];
    switch (folder) {
    case application: return programFolder();
    case storage: return storageFolder();
    case documents: return at(storage, "documents");
    case home: return fromEnvironment("HOME");
    }
    return {};
}

bool put(const Path& path, std::string_view content, int flags, mode_t mode) {
    makeFolder(path.parent_path());
    const int file = ::open(path.c_str(), O_WRONLY | O_CREAT | O_CLOEXEC | flags, mode);
    if (file < 0) return false;
    while (!content.empty()) {
        const auto written = ::write(file, content.data(), content.size());
        // An interrupted write is tried again with the same bytes. A short one drops only what
        // went out: 4 of 10 bytes written leaves 6 for the next round.
        if (written < 0 && errno != EINTR) break;
        if (written > 0) content.remove_prefix(written);
    }
    // The file is closed first, whether or not the writing worked. Left-over content means that
    // the loop broke off.
    return ::close(file) == 0 && content.empty();
}

} // namespace

Path at(Folder folder, const std::string& relative) { return inside(rootOf(folder), relative); }

void relocate(Folder folder, Path path) { relocated[folder] = std::move(path); }

Path inside(const Path& root, const std::string& relative) {
    if (root.empty() || relative.find('\0') != std::string::npos) return {};
    // Folding comes before the check, and works on the text alone: "a/../b" becomes "b" and is
    // allowed, "a/../../b" becomes "../b" and is refused.
    const Path below = Path(relative).lexically_normal();
    if (below.empty() || below == ".") return root;
    // A path with a root must go too, because joining it with `/` would replace `root`.
    if (below.has_root_path() || *below.begin() == "..") return {};
    return root / below;
}

Path locate(const std::string& location) {
    std::string name = location.substr(0, location.find('?'));
    if (name.starts_with("file://")) name.erase(0, 7);
    return name.starts_with('/') ? Path(name) : at(application, name);
}

bool exists(const Path& path) {
    std::error_code error;
    return fs::exists(path, error);
}

bool isFolder(const Path& path) {
    std::error_code error;
    return fs::is_directory(path, error);
}

int64_t size(const Path& path) {
    std::error_code error;
    const auto bytes = fs::file_size(path, error);
    return error ? 0 : static_cast<int64_t>(bytes);
}

std::optional<Bytes> read(const Path& path) {
    std::error_code error;
    const auto length = fs::file_size(path, error);
    std::ifstream file(path, std::ios::binary);
    if (error || !file) return {};
    Bytes content(length, '\0');
    if (!file.read(content.data(), static_cast<std::streamsize>(length))) return {};
    return content;
}

bool write(const Path& path, const Bytes& content, Readers readers) {
    if (!path.has_filename()) return false;
    // The draft lies beside its target because a rename replaces in one step only within one file
    // system. The process number keeps two programs from sharing a draft.
    const Path draft = path.parent_path() / (".draft" + std::to_string(::getpid()));
    ::unlink(draft.c_str());
    // O_EXCL makes sure that the file is new, since `open` applies the mode only to a file it
    // creates.
    if (put(draft, content, O_EXCL, readers == Readers::owner ? 0600 : 0666) && move(draft, path)) return true;
    ::unlink(draft.c_str());
    return false;
}

bool append(const Path& path, const Bytes& content) { return put(path, content, O_APPEND, 0666); }

bool move(const Path& from, const Path& to) {
    makeFolder(to.parent_path());
    std::error_code error;
    fs::rename(from, to, error);
    return !error;
}

void remove(const Path& path) {
    std::error_code error;
    fs::remove_all(path, error);
}

void makeFolder(const Path& path) {
    std::error_code error;
    fs::create_directories(path, error);
}

} // namespace zizod::files
