#pragma once

#include "game/critters/Traits.h"
#include "velmora/engine/assets/AssetKey.h"

namespace critters {

// The data of one enemy species.
struct EnemyData {
	std::string critterId;
	std::string nameKey;
	Traits traits{};
	std::int32_t hp = 90;
	std::int32_t attack = 60;
	std::int32_t defense = 75;
	std::int32_t speed = 55;
	std::int32_t accuracy = 0;
	std::int32_t resistance = 30;
	std::int32_t critChance = 15;
	std::int32_t critDamage = 50;
	float size = 1;
	std::string starterSkill;
	std::string specialAttack01;
	std::string specialAttack02;
	std::string passives; // skill ids separated by commas
	AssetKey sprite;

	std::vector<std::string> GetPassives() const;

	void List(Members& m);
};

} // namespace critters
