#include "game/campaign/DifficultyRepository.h"

#include "game/tables/Lookup.h"
#include "velmora/base/records/Members.h"

namespace critters {

void DifficultyRepository::Prepare() { FillLookup(difficulties, difficultyList, &DifficultyData::id); }
void DifficultyRepository::BakeData() { BakeLookup(difficultyList, difficulties); }

void DifficultyRepository::List(Members& m) { m("DifficultyList", difficultyList); }

} // namespace critters
