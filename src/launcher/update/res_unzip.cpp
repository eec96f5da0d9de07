#include "launcher/update/res_unzip.h"

#include "platform/bad_document.h"
#include "platform/http.h"
#include "platform/loop.h"

namespace zizod::launcher {
namespace {

constexpr Ms PAUSE{30};
constexpr size_t SLICES = 25;

} // namespace

ResUnzip::ResUnzip(Path folder, std::string replaces, Listeners listeners)
    : folder_(std::move(folder)), staging_(files::inside(folder_, ".unpacking")), replaces_(std::move(replaces)),
      tell_(std::move(listeners)) {
    files::remove(staging_);
}

void ResUnzip::load(const Path& archive) {
    fetch(
        scope(), {archive}, [this, archive](Bytes bytes) { loadBytes(std::move(bytes), archive); },
        [this] { finish(false); });
}

void ResUnzip::loadBytes(Bytes archive, const std::string& name) {
    guarded([&] {
        zip_ = make<Zip>(std::move(archive), name);
        for (const std::string& entry : zip_->names())
            if (files::inside(staging_, entry).empty()) throw BadDocument(name, entry + " leads out of the folder");
        tell_.progress(0.5);
        Loop::get().every(scope(), PAUSE, [this] { writeSlice(); });
    });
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
    if (!files::write(path, zip_->entry(index))) throw BadDocument(path, "can't be written");
}

void ResUnzip::putInPlace() {
    if (!replaces_.empty()) files::remove(files::inside(folder_, replaces_));
    for (const std::string& name : zip_->names()) {
        const Path from = files::inside(staging_, name), to = files::inside(folder_, name);
        if (name.ends_with('/'))
            files::makeFolder(to);
        else if (files::exists(from) && !files::move(from, to))
            throw BadDocument(to, "can't be replaced");
    }
}

void ResUnzip::finish(bool unpacked) {
    if (disposed()) return;
    dispose();
    zip_ = nullptr;
    tell_.done(unpacked);
}

} // namespace zizod::launcher
