/*
 * Gives messageCatalogue() the configuration record, as a family of one.
 */
#include "messages/config.h"

#include "wire/record_family.h"

namespace zizod {

RECORD_FAMILY(configRecords, ZizodConfigDto)

} // namespace zizod
