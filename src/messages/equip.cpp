#include "messages/equip.h"

#include "wire/record_family.h"

namespace zizod {

// The family's name must match its entry in FAMILIES, or linking fails.
RECORD_FAMILY(equipRecords, EquipDto, ForgingEquipDto, TenseiEquipDto, PreviewFactorDto, FactorEquipDto,
              UnFactorEquipDto)

} // namespace zizod
