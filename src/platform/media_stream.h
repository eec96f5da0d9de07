#pragma once

#include <memory>
#include <string>

#include "platform/bitmap.h"
#include "platform/sound.h"

namespace zizod {

/// All the sound of a media file; none when it has no sound track. Throws `BadDocument` when the file is broken.
/// It shares nothing, so that another thread may run it.
Samples decodeSound(const Bytes& file, const std::string& name);

/// The pictures of a media file, one after the other. Throws `BadDocument` when it has none that can be read.
class PictureStream {
public:
    PictureStream(Bytes file, const std::string& name);
    ~PictureStream();

    /// Moves on to the picture that is due at this time; false when that is still the same.
    bool advanceTo(double seconds);

    /// Whether the last picture has been shown for its time.
    bool over(double seconds) const;

    void convert(Bitmap& into);

private:
    struct State;
    std::unique_ptr<State> state_;
};

} // namespace zizod
