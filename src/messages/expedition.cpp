#include "messages/expedition.h"

#include "wire/record_family.h"

namespace zizod {

// A new expedition record must be added here too, or messageCatalogue() lacks it.
RECORD_FAMILY(expeditionRecords, StaticExpedition, ExpeditionPointDto, ExpeditionListDto, ExpeditionIconDto,
              ExpeditionInfoDto)

} // namespace zizod
