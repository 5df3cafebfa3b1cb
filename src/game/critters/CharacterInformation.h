#pragma once

#include "engine/assets/AssetKey.h"
#include "game/critters/CharacterRange.h"
#include "game/critters/CharacterRole.h"
#include "game/critters/Traits.h"
#include "game/rules/Rarity.h"
#include "game/skills/LocalizedSkillString.h"

#include <string>
#include <vector>

// One species.
struct CharacterInformation {
	std::string id;
	std::string name;
	Rarity rarity{};
	CharacterRange range{};
	Traits traits{};
	CharacterRole role{};
	// Health, attack and defense grow with rank and level; the others stay as they are.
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
	// The skills that a new critter's slots are drawn from.
	std::vector<std::string> baseSkillPool;
	std::vector<std::string> secondSkillPool;
	std::vector<std::string> thirdSkillPool;
	AssetKey babySprite;
	AssetKey adultSprite;
	std::int32_t dexNumber = 0;
	LocalizedSkillString localizedDescription;

	// The species it was merged from; for others itself. Made from the id, see BakeAncestorsIds.
	std::vector<std::string> ancestorsIds;

	// The text key of its description.
	std::string Description() const { return "character_" + id + "_description"; }
	// The description in the player's language.
	std::string LocalizedDescriptionString() const;
	void BakeAncestorsIds();
	const std::string& ToText() const { return id; }

	void List(Members& m);
};
