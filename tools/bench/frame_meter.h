#pragma once

#include <map>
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

/// Hears of every file among the resources that is opened, by whomever.
class FileWatch {
public:
    FileWatch();
    FileWatch(const FileWatch&) = delete;
    ~FileWatch();

    /// Where they lie, since it was asked last.
    std::vector<std::string> opened() const;

private:
    int events_;
    std::map<int, std::string> folders_; // By the number of their watch.
};

} // namespace zizod::bench
