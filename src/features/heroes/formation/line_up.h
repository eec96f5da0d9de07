#pragma once

#include "messages/pet.h"

namespace zizod {

/// A team while it is being chosen: without gaps, and with no kind of hero twice.
class LineUp {
public:
    static constexpr int TEAM_LIMIT_NUM = 5;

    LineUp() = default;
    explicit LineUp(const std::vector<Ref<PetDto>>& heroes);

    const std::vector<Ref<PetDto>>& heroes() const { return heroes_; }
    int size() const { return int(heroes_.size()); }
    bool holds(int staticId) const;

    void add(const Ref<PetDto>& hero);
    void remove(int staticId);

    /// How a team is saved: "u1,u3,0,0,0".
    std::string uniqueIds() const;
    /// How the contest and a bet take it: "11001,11003,,,".
    std::string staticIds() const;

private:
    std::vector<Ref<PetDto>> heroes_;
};

} // namespace zizod
