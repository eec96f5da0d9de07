/*
 * Declares the changes to one equipment part of one hero, with a preview for factor. Each call
 * takes the hero first and the part second; both are int32_t, so swapped arguments still compile.
 */
#pragma once

#include "connector/request.h"
#include "messages/equip.h"

namespace zizod {

/// A hero's equipment parts; `petId` is the hero's `staticId`.
REQUEST_FAMILY(EquipAction, "/equip/") {
    REQUEST(ForgingEquipDto, updateGeneralEquip, (int32_t, petId), (int32_t, part));
    REQUEST(ForgingEquipDto, batchUpdateGeneralEquip, (int32_t, petId), (int32_t, part));
    REQUEST(TenseiEquipDto, tensei, (int32_t, petId), (int32_t, part));
    REPEATABLE(PreviewFactorDto, previewFactor, (int32_t, petId), (int32_t, part));
    REQUEST(FactorEquipDto, factor, (int32_t, petId), (int32_t, part));
    REQUEST(UnFactorEquipDto, unFactor, (int32_t, petId), (int32_t, part));
};

} // namespace zizod
