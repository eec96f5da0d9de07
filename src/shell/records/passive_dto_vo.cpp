/*
 * Builds a new record from a fixed table on each call, passing the name through `gettext`. The
 * table's order is its key: id 1 takes the first row, id 8 the last.
 */
#include "shell/records/passive_dto_vo.h"

#include "shell/gettext.h"

namespace zizod {

Ref<PassiveDtoVo> PassiveDtoVo::getPassiveDtoById(int id) {
    static constexpr struct {
        const char* name;
        int icon;
    } kinds[] = {{"攻击专精", 70027}, {"护甲专精", 70028}, {"生命专精", 70029}, {"回血专精", 70030},
                 {"初始能量", 70031}, {"能量返还", 70032}, {"恢复能量", 70033}, {"能量转换", 70033}};
    // Ids start at 1 and rows at 0; 0 and 9 get none.
    if (id < 1 || id > std::ssize(kinds)) return {};
    auto passive = make<PassiveDtoVo>();
    passive->id = id;
    passive->icon = kinds[id - 1].icon;
    passive->name = gettext(kinds[id - 1].name);
    return passive;
}

} // namespace zizod
