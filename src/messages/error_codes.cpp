#include "messages/error_codes.h"

#include "wire/record_family.h"

namespace zizod {

// ZizodErrorCodes has constants but no fields; listing it here catalogues its alias.
RECORD_FAMILY(errorCodeRecords, ZizodErrorCodes)

} // namespace zizod
