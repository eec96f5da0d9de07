/*
 * Makes a file, takes a lock on it and wraps the descriptor in a shared pointer, so that closing
 * it with the last copy gives the lock up.
 */
#include "platform/file_claim.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <cerrno>

namespace zizod {
namespace {

struct OpenFile {
    ~OpenFile() { ::close(number); }
    int number;
};

} // namespace

FileClaim claimFile(const Path& path) {
    files::makeFolder(path.parent_path());
    const auto file = std::make_shared<OpenFile>(::open(path.c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0666));
    // Only a lock held elsewhere counts as taken; other failures still give a claim.
    const bool taken = ::flock(file->number, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK;
    return taken ? nullptr : file;
}

} // namespace zizod
