/*
 * Reads the archive in timed portions, checks the place of every entry by its name, writes the
 * entries to the staging folder slice by slice, and then moves them over the installed files. Both
 * ways in, `load` and `loadBytes`, meet in `loadBytes`, and each slice goes on from written_. A
 * std::runtime_error on the way ends in finish(false). Disposing removes the staging folder,
 * whether the work succeeded, failed or was broken off.
 */
#include "launcher/update/res_unzip.h"

#include "launcher/installation.h"
#include "platform/bad_document.h"
#include "platform/loop.h"

#include <fstream>

namespace zizod::launcher {
namespace {

constexpr Ms PAUSE{30};
constexpr size_t SLICES = 25;
constexpr int64_t MOST_READ_AT_ONCE = 4 << 20;

} // namespace

ResUnzip::ResUnzip(Path folder, std::string replaces, Listeners listeners)
    : folder_(std::move(folder)), staging_(files::inside(folder_, ".unpacking")), replaces_(std::move(replaces)),
      tell_(std::move(listeners)) {
    // putInPlace looks in the staging folder for what to move, so leftovers of a broken-off run
    // would pass for entries of this archive.
    files::remove(staging_);
}

void ResUnzip::load(const Path& archive) {
    const auto file = std::make_shared<std::ifstream>(archive, std::ios::binary);
    const auto read = std::make_shared<Bytes>();
    reading_ = Loop::get().every(scope(), Ms(1), [=, this, size = files::size(archive)] {
        // A file of 10 MiB takes three turns of 4, 4 and 2 MiB, with progress 0.2, 0.4 and 0.5.
        const int64_t before = read->size(), more = std::min(size - before, MOST_READ_AT_ONCE);
        read->resize(before + more);
        // A file that couldn't be opened fails here as well, at the first read.
        if (!file->read(read->data() + before, more)) return finish(false);
        tell_.progress(0.5 * read->size() / std::max<int64_t>(size, 1));
        if (before + more < size) return;
        // The timer repeats, so it must stop before the buffer is moved away.
        reading_.cancel();
        loadBytes(std::move(*read), archive);
    });
}

void ResUnzip::loadBytes(Bytes archive, const std::string& name) {
    guarded([&] {
        zip_ = make<Zip>(std::move(archive), name);
        for (const std::string& entry : zip_->names())
            if (!hasRoomFor(entry)) throw BadDocument(name, "there is no place for " + entry);
        tell_.progress(0.5);
        Loop::get().every(scope(), PAUSE, [this] { writeSlice(); });
    });
}

// Walks from the entry's place up to folder_. For "ui/a.png" an existing "ui/a.png" must not be a
// folder, while an existing "ui" must be one. A file entry whose place is folder_ itself skips the
// loop and is refused by the last line.
bool ResUnzip::hasRoomFor(const std::string& name) const {
    const Path place = files::inside(folder_, name);
    if (place.empty()) return false;
    // A file can't take a folder's place, nor a folder a file's. Found only while moving, that would leave half a
    // patch.
    const Path emptied = replaces_.empty() ? Path() : files::inside(folder_, replaces_);
    bool needsFolder = name.ends_with('/');
    for (Path path = place; path != folder_ && path.has_relative_path(); path = path.parent_path()) {
        if (path == staging_) return false;
        // What lies in the folder to be emptied is gone before the move, so its kind doesn't
        // matter.
        const bool goes = !emptied.empty() && !path.lexically_relative(emptied).string().starts_with("..");
        if (!goes && files::exists(path) && files::isFolder(path) != needsFolder) return false;
        needsFolder = true;
    }
    return needsFolder;
}

void ResUnzip::guarded(const std::function<void()>& work) {
    try {
        work();
    } catch (const std::runtime_error& error) {
        logLine(std::string("zipError:文件解压出错 ") + error.what());
        finish(false);
    }
}

void ResUnzip::writeSlice() {
    // 100 entries go 5 at a time in 20 slices, 10 entries one at a time. `count` is kept apart
    // because a failure below lets go of zip_.
    const size_t count = zip_->names().size(), end = std::min(count, written_ + count / SLICES + 1);
    guarded([&] {
        for (; written_ < end; ++written_) writeEntry(written_);
        tell_.progress(count ? 0.5 + 0.49 * written_ / count : 0.99);
        if (written_ == count) putInPlace();
    });
    if (written_ == count) finish(true);
}

void ResUnzip::writeEntry(size_t index) {
    const std::string& name = zip_->names()[index];
    const Path path = files::inside(staging_, name);
    if (name.ends_with('/')) return files::makeFolder(path);
    // Only the updater records a version, once everything is in place.
    if (path == staging_ / VERSION_FILE_NAME) return;
    if (!files::write(path, zip_->entry(index))) throw BadDocument(path, "can't be written");
}

void ResUnzip::putInPlace() {
    if (!replaces_.empty()) files::remove(files::inside(folder_, replaces_));
    for (const std::string& name : zip_->names()) {
        // The version file was not written to the staging folder, so a missing source is passed
        // over rather than taken for an error.
        const Path from = files::inside(staging_, name), to = files::inside(folder_, name);
        if (name.ends_with('/'))
            files::makeFolder(to);
        else if (files::exists(from) && !files::move(from, to))
            throw BadDocument(to, "can't be replaced");
    }
}

void ResUnzip::finish(bool unpacked) {
    // When putInPlace fails, writeSlice still calls finish(true) after finish(false); only the
    // first call may be told.
    if (disposed()) return;
    dispose();
    zip_ = nullptr;
    tell_.done(unpacked);
}

} // namespace zizod::launcher
