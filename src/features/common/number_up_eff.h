#pragma once

#include "display/container.h"

namespace zizod {

struct GodSoulInfoDto;
struct PetDto;

/// Green lines such as "攻击+12" that fade in one after another, rise and vanish. The caller adds and places the
/// effect, which has started already and removes itself.
class NumberUpEff : public Container {
public:
    /// So far right of the effect's origin stands the middle of a line.
    static constexpr double MIDDLE = 405;

    /// A line for each stat that differs.
    static Ref<NumberUpEff> hero(const PetDto& before, const PetDto& now);
    /// The same; empty when none differs.
    static Ref<NumberUpEff> godSoulInfoDto(const GodSoulInfoDto& before, const GodSoulInfoDto& now);
    static Ref<NumberUpEff> putListAndStart(const std::vector<std::string>& texts);

    explicit NumberUpEff(const std::vector<std::string>& texts);

    using Container::width;
    double width() const override;
};

} // namespace zizod
