#pragma once

#include <string>
#include <vector>

namespace zizod::bench {

/// Steps the game frame by frame. While it lives the graphics driver is given no work: frames are built, batched and
/// counted as ever, but nothing is filled.
struct FrameMeter {
    FrameMeter();
    ~FrameMeter();

    /// Does a sixtieth of a second, and gives the processor time that this thread has needed for it.
    double frame();
};

/// What bringing pictures to the graphics card has cost since the start.
double secondsOfSending();

/// What the graphics driver holds of textures. A software driver keeps them in the program's memory.
double bytesOfTextures();

/// Hears of every file among the resources that this program opens. There is one at a time.
class FileWatch {
public:
    FileWatch();
    FileWatch(const FileWatch&) = delete;
    ~FileWatch();

    /// Where they lie, since it was asked last.
    std::vector<std::string> opened();

private:
    std::vector<std::string> opened_;
};

} // namespace zizod::bench
