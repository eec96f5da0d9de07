/*
 * Takes the archive's length from the progress report of a plain request, cuts it into ranges, and
 * lets each range ask for its next step once the last one is stored. How far a range has come is
 * read from the size of its file, so a restart needs no other record. The requests hang on
 * inFlight_, which is renewed at a stop and before a new start. After a stop, `resume` or a
 * network event sets the ranges going again.
 */
#include "launcher/update/full_break_point_loader.h"

#include "platform/app.h"
#include "platform/loop.h"

namespace zizod::launcher {
namespace {

constexpr int PARTS = 5;
constexpr int64_t STEP = 50'000;
constexpr int64_t LONGEST = INT32_MAX; // The archive is joined in memory.

} // namespace

FullBreakPointLoader::FullBreakPointLoader(const std::string& base, std::string fileName, Path folder,
                                           Listeners listeners)
    : location_(base + fileName), fileName_(std::move(fileName)), folder_(std::move(folder)),
      tell_(std::move(listeners)) {
    App::get().addEventListener(scope(), "network", [this] { fetchRanges(); });
    probeLength();
}

void FullBreakPointLoader::resume() {
    paused_ = false;
    fetchRanges();
}

void FullBreakPointLoader::probeLength() {
    const auto failed = [this] { stall(); };
    fetch(
        inFlight_, {location_}, [failed](Bytes) { failed(); }, failed,
        [this](int64_t, int64_t total) { total > 0 ? cut(total) : stall(); });
}

void FullBreakPointLoader::cut(int64_t length) {
    logLine("需加载的总长度：" + std::to_string(length));
    if (length > LONGEST) return finish({});
    const int64_t width = length / PARTS;
    for (int index = 0; index < PARTS; ++index) {
        // The last range also takes the remainder: 1,003 bytes give a width of 200, so four ranges
        // from 0-199 to 600-799, then 800-1002. Both bounds are inclusive.
        const int64_t end = index == PARTS - 1 ? length : (index + 1) * width;
        const Part& part =
            parts_.emplace_back(ByteRange{index * width, end - 1}, folder_ / (std::to_string(index) + fileName_));
        // Such a file could never become complete by appending, so its range starts afresh.
        if (part.stored() > part.range.size()) files::remove(part.file);
    }
    fetchRanges();
}

void FullBreakPointLoader::fetchRanges() {
    if (disposed()) return;
    // Lets go of requests still under way, so that two of them can't append to one file.
    inFlight_.renew();
    if (parts_.empty()) return probeLength();
    reportProgress();
    if (std::ranges::all_of(parts_, &Part::complete)) return assemble();
    for (const Part& part : parts_)
        if (!part.complete()) step(part);
}

// `part` is held by reference until the answer comes, so parts_ must not grow once the ranges are
// being fetched.
void FullBreakPointLoader::step(const Part& part) {
    const int64_t first = part.range.first + part.stored();
    const auto arrived = [this, &part](const Bytes& bytes) {
        if (!files::append(part.file, bytes)) return stall(Obstacle::storage);
        reportProgress();
        if (!part.complete()) return step(part);
        if (std::ranges::all_of(parts_, &Part::complete)) assemble();
    };
    fetch(inFlight_, {.location = location_, .range = ByteRange{first, std::min(first + STEP, part.range.last)}},
          arrived, [this] { stall(); });
}

void FullBreakPointLoader::stall(Obstacle obstacle) {
    inFlight_.renew();
    if (std::exchange(paused_, true)) return;
    int64_t stored = 0;
    for (const Part& part : parts_) stored += part.stored();
    // A stop at 120,000 stored bytes and the next at 120,000 too end the download; a next one at
    // 170,000 is told as a new stop. The first stop has nothing to compare with.
    if (std::exchange(storedAtLastStop_, stored) == stored) return finish({});
    tell_.stalled(obstacle);
}

void FullBreakPointLoader::reportProgress() const {
    double sum = 0;
    for (const Part& part : parts_) sum += part.complete() ? 1 : double(part.stored()) / part.range.size();
    tell_.progress(0.99 * sum / PARTS);
}

void FullBreakPointLoader::assemble() {
    Bytes archive;
    for (const Part& part : parts_) {
        archive += files::read(part.file).value_or("");
        files::remove(part.file);
    }
    finish(std::move(archive));
}

void FullBreakPointLoader::finish(Bytes archive) {
    dispose();
    tell_.done(std::move(archive));
}

} // namespace zizod::launcher
