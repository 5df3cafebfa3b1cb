#include "game/campaign/EnemyData.h"

#include "velmora/base/records/Members.h"
#include "velmora/base/text/Text.h"

namespace critters {

std::vector<std::string> EnemyData::GetPassives() const {
	return passives.empty() ? std::vector<std::string>() : Split(passives, ",");
}

void EnemyData::List(Members& m) {
	m("id", critterId)("name", nameKey)("Traits", traits)("hp", hp)("attack", attack)("defense", defense)(
		"speed", speed);
	m("accuracy", accuracy)("resistance", resistance)("critChance", critChance)("critDamage", critDamage)("size", size);
	m("autoAttack", starterSkill)("skill01", specialAttack01)("skill02", specialAttack02)("passives", passives);
	m("sprite", sprite);
}

} // namespace critters
