/*
 * Registers the request envelope, the reply bases and ListDto for messageCatalogue().
 */
#include "messages/envelope.h"

#include "wire/record_family.h"

namespace zizod {

RECORD_FAMILY(envelopeRecords, GeneralRequest, GeneralResponse, ErrorResponse, SuccessResponse, ListDto)

} // namespace zizod
