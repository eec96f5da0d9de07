#pragma once

#include "display/container.h"
#include "rules/shop_prices.h"

#include <array>

namespace zizod {

class FrameTween;
class PoolPanel;

/// The three pools on a ring: the chosen one in front, with its title and its figure in motion, the others behind it.
/// Posts "change" when another has come to the front.
class PoolCarousel : public Container {
public:
    /// Forwards the front panel goes to the left, and the one on the right comes.
    enum Direction { forwards, backwards };

    explicit PoolCarousel(DrawPool front);

    DrawPool front() const;
    /// No turn runs, and the front figure is there.
    bool ready() const;
    /// Nothing while a turn runs.
    void turn(Direction direction);
    /// The front figure answers a touch.
    void greet();

private:
    /// Puts each panel so far along the way from its slot to the next, 0 to 1.
    void carry(double share);
    void arrive();

    std::array<Ref<PoolPanel>, DRAW_POOLS> slots_;
    std::array<Ref<FrameTween>, DRAW_POOLS> ways_;
    bool moving_ = false;
};

/// The skeleton of who keeps the pool.
int figureOf(DrawPool pool);

} // namespace zizod
