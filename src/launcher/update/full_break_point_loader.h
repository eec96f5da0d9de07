#pragma once

#include "base/disposable.h"
#include "platform/files.h"
#include "platform/http.h"

#include <vector>

namespace zizod::launcher {

/// Downloads one archive in five ranges at once. Each range grows in a file of its own, step by step, so a download
/// that was broken off, even by the end of the program, goes on from the bytes that are stored. When it stops twice
/// without a byte between, the archive can't be had.
class FullBreakPointLoader : public Disposable {
public:
    enum class Obstacle { network, storage };

    struct Listeners {
        std::function<void(double ratio)> progress; ///< Up to 0.99.
        std::function<void(Obstacle)> stalled;      ///< Once for each stop; `resume` goes on.
        std::function<void(Bytes archive)> done;    ///< With no bytes for an archive that can't be had.
    };

    /// Starts at once. The files of the ranges lie in `folder` until the archive is whole.
    FullBreakPointLoader(const std::string& base, std::string fileName, Path folder, Listeners listeners);

    void resume();

private:
    struct Part {
        ByteRange range;
        Path file;

        int64_t stored() const { return files::size(file); }
        bool complete() const { return stored() == range.size(); }
    };

    void probeLength();
    void cut(int64_t length);
    void fetchRanges();
    void step(const Part& part);
    void stall(Obstacle obstacle = Obstacle::network);
    void reportProgress() const;
    void assemble();
    void finish(Bytes archive);

    std::string location_, fileName_;
    Path folder_;
    Listeners tell_;
    std::vector<Part> parts_;
    Scope inFlight_;
    std::optional<int64_t> storedAtLastStop_;
    bool paused_ = false;

    void onDispose() override { inFlight_.end(); }
};

} // namespace zizod::launcher
