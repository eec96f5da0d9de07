#pragma once

#include <array>
#include <cstdint>
#include <variant>
#include <vector>

#include "base/ref.h"
#include "display/geometry.h"

namespace zizod {

/// An effect over an object and all it holds. It never changes, so any number of objects may share one.
/// Each object keeps its result until something in it changes. A blur is the distance in units that it reaches.
class Filter : public Counted {
public:
    static Ref<Filter> blur(double x, double y, int rounds = 1);
    static Ref<Filter> glow(uint32_t colour, double alpha, double blur, double strength = 1);
    static Ref<Filter> shadow(double distance, double angle, uint32_t colour, double alpha, double blur,
                              double strength = 1);
    struct Halo;
    static Ref<Filter> halo(Halo look);
    /// Four rows (red, green, blue, alpha) of four factors and an offset of 0 to 255.
    static Ref<Filter> colours(const std::array<double, 20>& matrix);
    /// One after the other; empty when there is none.
    static Ref<Filter> chain(const std::vector<Ref<Filter>>& filters);

    struct Blur {
        Point reach;
        int rounds = 1; ///< Each softens the result of the one before.
    };
    /// A glow or a shadow.
    struct Halo {
        enum Object { shown, hidden, cutOut };

        Point offset;
        uint32_t colour;
        double alpha;
        Blur blur;
        double strength = 1;
        bool inner = false; ///< It falls from the object's edges inwards, and on nothing else.
        Object object = shown;
    };
    struct Colours {
        std::array<double, 20> matrix;
    };
    using Effect = std::variant<Blur, Halo, Colours>;

    explicit Filter(std::vector<Effect> effects) : effects_(std::move(effects)) {}
    const std::vector<Effect>& effects() const { return effects_; }
    /// How far the result may reach over the object, on either side.
    Point margin() const;

private:
    std::vector<Effect> effects_;
};

} // namespace zizod
