#pragma once

#include "controls/control.h"
#include "display/image.h"

namespace zizod {

/// A picture that is given as a texture or loaded by its location. It is as large as the picture or, when it has a
/// size, fits the picture into its middle. Posts "complete" after every fill, also when nothing was found.
class ZizodImageLoader : public Control {
public:
    ZizodImageLoader();

    /// The location given last; empty for a texture. An empty or unchanged location changes nothing.
    std::string src() const { return location_; }
    void src(std::string next);
    void src(Ref<Texture> next);
    Ref<Texture> texture() const { return image_->texture(); }

protected:
    void layout() override;
    Point naturalSize() const override;
    void onDispose() override { loading_.end(); }

private:
    void show(Ref<Texture> picture);
    void fill(Ref<Texture> picture);

    Ref<Image> image_ = make<Image>();
    std::string location_;
    Scope loading_;
};

} // namespace zizod
