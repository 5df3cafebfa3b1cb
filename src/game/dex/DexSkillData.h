/*
 * Bundles a skill's information, text, icon source and rank for display, with its pool deciding
 * whether it counts as passive.
 */
#pragma once

#include "game/rules/SkillPool.h"

#include <memory>
#include <string>

namespace critters {

class IAsyncSpriteProvider;
struct CharacterSkillInformation;

// What the dex shows of a skill.
struct DexSkillData {
	std::shared_ptr<const CharacterSkillInformation> skillInfo;
	std::string description;
	std::shared_ptr<IAsyncSpriteProvider> iconProvider;
	std::uint8_t rank = 0;
	SkillPool skillPool{};

	// Role and Trait skills count as passive too, not just the Passive pool.
	bool isPassive() const {
		return skillPool == SkillPool::Role || skillPool == SkillPool::Trait || skillPool == SkillPool::Passive;
	}
};

} // namespace critters
