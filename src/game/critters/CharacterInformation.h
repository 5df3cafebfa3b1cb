#pragma once

#include "game/critters/CharacterRange.h"
#include "game/critters/CharacterRole.h"
#include "game/critters/Traits.h"
#include "game/rules/Rarity.h"
#include "game/skills/LocalizedSkillString.h"
#include "velmora/engine/assets/AssetKey.h"

#include <string>
#include <vector>

namespace critters {

// The data of one species.
struct CharacterInformation {
	std::string id;
	std::string name;
	Rarity rarity{};
	CharacterRange range{};
	Traits traits{};
	CharacterRole role{};
	// hp, attack and defense grow with rank and level; the other stats are constant.
	std::int32_t hp = 90;
	std::int32_t attack = 60;
	std::int32_t defense = 75;
	std::int32_t speed = 55;
	std::int32_t accuracy = 0;
	std::int32_t resistance = 30;
	std::int32_t criticalChance = 15;
	std::int32_t criticalDamage = 50;
	std::int32_t lifeSteal = 0;
	std::int32_t counterAttack = 0;
	std::int32_t healBonus = 0;
	std::int32_t destruction = 0;
	std::int32_t fury = 0;
	float size = 1;
	std::string speciesPassiveId;
	// The pools from which a new critter's skills are drawn.
	std::vector<std::string> baseSkillPool;
	std::vector<std::string> secondSkillPool;
	std::vector<std::string> thirdSkillPool;
	AssetKey babySprite;
	AssetKey adultSprite;
	std::int32_t dexNumber = 0;
	LocalizedSkillString localizedDescription;

	// The species that this one is merged from, or only itself. Derived from the id by BakeAncestorsIds.
	std::vector<std::string> ancestorsIds;

	// The localization key of the description.
	std::string Description() const { return "character_" + id + "_description"; }
	// The description in the player's language.
	std::string LocalizedDescriptionString() const;
	void BakeAncestorsIds();
	const std::string& ToText() const { return id; }

	void List(Members& m);
};

} // namespace critters
