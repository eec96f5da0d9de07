/*
 * Groups the answers to item use and their notice as itemRecords.
 */
#include "messages/item.h"

#include "wire/record_family.h"

namespace zizod {

RECORD_FAMILY(itemRecords, ItemLogicResult, ItemLogicResult_3, ItemLogicResult_4, ItemLogicResult_6,
              ItemLogicResultNotify)

} // namespace zizod
