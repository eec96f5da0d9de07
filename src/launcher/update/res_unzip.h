#pragma once

#include "base/disposable.h"
#include "platform/files.h"
#include "platform/zip.h"

namespace zizod::launcher {

/// Unpacks an archive into a folder in short slices, so that the display keeps running. The entries are written beside
/// the installed files and take their places only when all are sound: a bad archive changes nothing.
class ResUnzip : public Disposable {
public:
    struct Listeners {
        std::function<void(double ratio)> progress; ///< Up to 0.5 while a file is read, then up to 0.99.
        std::function<void(bool unpacked)> done;
    };

    /// The folder named `replaces`, if any, is emptied first; otherwise files that the archive lacks stay.
    ResUnzip(Path folder, std::string replaces, Listeners listeners);

    void load(const Path& archive);
    void loadBytes(Bytes archive, const std::string& name);

private:
    void guarded(const std::function<void()>& work);
    void writeSlice();
    void writeEntry(size_t index);
    bool hasRoomFor(const std::string& name) const;
    void putInPlace();
    void finish(bool unpacked);
    void onDispose() override { files::remove(staging_); }

    Path folder_, staging_;
    std::string replaces_;
    Listeners tell_;
    Task reading_;
    Ref<Zip> zip_;
    size_t written_ = 0;
};

} // namespace zizod::launcher
