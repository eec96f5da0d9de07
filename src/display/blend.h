#pragma once

namespace zizod {

/// How a picture meets what is already drawn. `normal` takes the mode of the parent; `none` draws opaque.
enum class Blend { normal, none, screen, add, multiply, erase, mask, maskInverted };

} // namespace zizod
