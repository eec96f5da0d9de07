#pragma once

namespace zizod {

/// Many records name a player, and carry his membership of the platform in the same four fields.
void copyMembership(const auto& from, auto& to) {
    to.is_zelt_vip = from.is_zelt_vip;
    to.is_zelt_year_vip = from.is_zelt_year_vip;
    to.is_super_zelt_vip = from.is_super_zelt_vip;
    to.zelt_vip_level = from.zelt_vip_level;
}

} // namespace zizod
