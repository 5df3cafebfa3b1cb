/*
 * Ties the stat limits to their named data fields and keeps two views of them, a list and a map by
 * stat. Only the list is a data field, so Prepare must fill the map before lookups by stat;
 * SkillStatManager does this in its constructor.
 */
#include "game/skills/SkillStatRepository.h"

#include "game/tables/Lookup.h"
#include "game/tables/SheetConverters.h"
#include "velmora/base/records/Members.h"

namespace critters {

void SkillStatData::List(Members& m) {
	m("Stat", stat)("MinValue", minValue).Through(StringToInt)("MaxValue", maxValue).Through(StringToInt);
	m("CustomValue", customValue).Through(StringToFloat)("DefaultValue", defaultValue).Through(StringToFloat);
	m("RandomBuffOdds", randomBuffOdds).Through(StringToFloat);
	m("RandomDebuffOdds", randomDebuffOdds).Through(StringToFloat);
}

void SkillStatRepository::Prepare() { FillLookup(skillStats, skillStatsList, &SkillStatData::stat); }
void SkillStatRepository::UpdateList() { BakeLookup(skillStatsList, skillStats); }

void SkillStatRepository::List(Members& m) { m("SkillStatsList", skillStatsList); }

} // namespace critters
