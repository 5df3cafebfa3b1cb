/*
 * Keys the listed areas by their index for look-up by number.
 */
#include "game/data/AreaRepository.h"

#include "base/Members.h"
#include "game/data/Lookup.h"

void AreaRepository::Prepare() { FillLookup(areas, areaList, &AreaData::index); }
void AreaRepository::List(Members& m) { m("AreaList", areaList); }
