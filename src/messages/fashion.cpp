/*
 * Collects looks, their purchase and change messages, and the god soul's records into
 * fashionRecords() for messageCatalogue().
 */
#include "messages/fashion.h"

#include "wire/record_family.h"

namespace zizod {

RECORD_FAMILY(fashionRecords, StaticPlayerRole, PackRoleDto, FashionInfoDto, BuyFashionDto, ChangeFashionDto,
              ChangeFashionNotify, FashionNotify, GodSoulInfoDto, GodSoulNotify)

} // namespace zizod
