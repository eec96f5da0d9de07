/*
 * Gathers the skill result types into one record family, skillResultRecords. Damage results mostly
 * build on AttackSkillResult and heals on HpSkillResult, while the others extend SkillResult
 * directly. A number with a suffix, such as 112_1 to 112_3, marks one step of a skill that reports
 * in several.
 */
#include "messages/skill_result.h"

#include "wire/record_family.h"

namespace zizod {

// The shared bases AttackSkillResult and HpSkillResult are listed beside the types derived from
// them.
RECORD_FAMILY(skillResultRecords, AttackSkillResult, HpSkillResult, SkillResult_100, SkillResult_101, SkillResult_102_1,
              SkillResult_102_2, SkillResult_103, SkillResult_104, SkillResult_105, SkillResult_105_1, SkillResult_106,
              SkillResult_107, SkillResult_108, SkillResult_109, SkillResult_110_1, SkillResult_110_2, SkillResult_111,
              SkillResult_112_1, SkillResult_112_2, SkillResult_112_3, SkillResult_113, SkillResult_114_1,
              SkillResult_114_2, SkillResult_114_3, SkillResult_115_1, SkillResult_115_2, SkillResult_116,
              SkillResult_117, SkillResult_118_1, SkillResult_118_2, SkillResult_119, SkillResult_120, SkillResult_200,
              SkillResult_201, SkillResult_201_1, SkillResult_202, SkillResult_202_1, SkillResult_203,
              SkillResult_203_1, SkillResult_204, SkillResult_205, SkillResult_206, SkillResult_207, SkillResult_208,
              SkillResult_209, SkillResult_210, SkillResult_211, SkillResult_212, SkillResult_213, SkillResult_214,
              SkillResult_215, SkillResult_216, SkillResult_217, SkillResult_218, SkillResult_219, SkillResult_219_1,
              SkillResult_220, SkillResult_221, SkillResult_221_1, SkillResult_222)

} // namespace zizod
