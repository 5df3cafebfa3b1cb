#include "game/analytics/SimpleCharacter.h"

#include "game/critters/ICharacterInstance.h"
#include "velmora/base/records/Members.h"
#include "velmora/base/text/Numbers.h"

namespace critters {

SimpleCharacter::SimpleCharacter(const ICharacterInstance& character, Rarity rarity, bool isNew, float powerScore)
	: characterId(character.informationId()),
	  level(character.level() + 1),
	  rank(character.rank() + 1),
	  breedCount(character.breedCount()),
	  rarity(NameOf(rarity)),
	  gender(NameOf(character.gender())),
	  isNew(isNew),
	  totalPowerScore(CutToWhole(powerScore)) {
	for (const auto& skill : character.characterSkills()) {
		if (skill && skill->state() == SkillInstanceState::Available) ++unlockedSkillCount;
	}
	for (const auto& [slot, piece] : character.characterEquipment()) {
		if (piece) ++equipmentCount;
	}
}

void SimpleCharacter::List(Members& m) {
	m("CharacterId", characterId)("Level", level)("Rank", rank)("BreedCount", breedCount)("Rarity", rarity);
	m("Gender", gender)("IsNew", isNew).OmitDefault();
	m("UnlockedSkillCount", unlockedSkillCount).OmitDefault()("EquipmentCount", equipmentCount).OmitDefault();
	m("TotalPowerScore", totalPowerScore).OmitDefault();
}

} // namespace critters
