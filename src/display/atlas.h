#pragma once

#include <string>
#include <unordered_map>
#include <vector>

#include "display/texture.h"
#include "platform/xml.h"

namespace zizod {

/// Named parts of one picture (docs/formats.md).
class Atlas : public Counted {
public:
    /// Throws when a part has no name or doesn't lie inside the picture.
    Atlas(Ref<Texture> picture, const Xml& description);

    /// Empty when there is none of that name.
    Ref<Texture> texture(std::string name) const;
    /// Sorted, case ignored.
    std::vector<std::string> names() const;
    Ref<Texture> picture() const { return picture_; }

private:
    Ref<Texture> picture_;
    std::unordered_map<std::string, Ref<Texture>> parts_;
};

} // namespace zizod
