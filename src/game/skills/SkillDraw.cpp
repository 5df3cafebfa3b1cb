/*
 * Chooses a skill id at random by weight. DrawCharacterSkill takes the ids of one pool from
 * PoolOf, filters and weights them, and draws. If the pool has no ids, DrawAnySkill searches the
 * whole repository with stricter conditions instead. Both end in DrawOne, which supplies the id
 * for an empty candidate list.
 */
#include "game/skills/SkillDraw.h"

#include "game/critters/CharacterInformation.h"
#include "game/logging/AppLogger.h"
#include "game/skills/CharacterSkillInformation.h"
#include "game/skills/CharacterSkillRepository.h"
#include "game/skills/SkillsHelper.h"
#include "velmora/base/random/RandomChoice.h"
#include "velmora/base/text/Format.h"

#include <algorithm>

namespace critters {

namespace {

std::string DrawOne(const WeightedList<std::string>& candidates) {
	return candidates.empty() ? "tackle" : candidates.Draw();
}

} // namespace

// Random and Undefined reach the default case and give an empty list, which sends
// DrawCharacterSkill to DrawAnySkill. Passive gives a list of one id even if that id is empty.
std::vector<std::string> SkillDraw::PoolOf(const CharacterInformation& species, SkillPool pool) const {
	switch (pool) {
	case SkillPool::Base: return species.baseSkillPool;
	case SkillPool::Second: return species.secondSkillPool;
	case SkillPool::Third: return species.thirdSkillPool;
	case SkillPool::Role: return skillRepository.customSkillPools.GetSkillsForRole(species.role);
	case SkillPool::Trait: return skillRepository.customSkillPools.GetSkillsForTrait(species.traits);
	case SkillPool::Passive: return {species.speciesPassiveId};
	default: return {};
	}
}

std::string SkillDraw::DrawCharacterSkill(const CharacterInformation& species, const CharacterInstance::Skills& present,
	SkillPool pool, const ExcludedSkills& excluded) const {
	const std::vector<std::string> ids = PoolOf(species, pool);
	if (ids.empty()) {
		AppLogger::BreadCrumb(
			Format("No skill pool {0} found for character {1}, using deprecated method instead", pool, species.name));
		return DrawAnySkill(species, present, excluded);
	}
	// An id that occurs twice in the pool becomes a candidate once, so repeating it does not raise
	// its chance. Skills in present are not filtered here; a caller that wants to avoid them must
	// put them in excluded.
	ExcludedSkills seen;
	WeightedList<std::string> candidates;
	for (const std::string& id : ids) {
		const std::shared_ptr<CharacterSkillInformation>* skill = skillRepository.skills.Find(id);
		if (!skill || excluded.Contains(id) || !seen.Add(id)) continue;
		if (!(*skill)->canBeLearned) {
			AppLogger::BreadCrumb("Skill " + id + " is not learnable, skipping");
			continue;
		}
		// The role is ignored, so within a pool only rarity decides the weight.
		candidates.Add(id, GetSkillGenerationWeight(economy, species, **skill, true));
	}
	return DrawOne(candidates);
}

std::string SkillDraw::DrawAnySkill(const CharacterInformation& species, const CharacterInstance::Skills& present,
	const ExcludedSkills& excluded) const {
	AppLogger::BreadCrumb("Drawing skill from a deprecated method");
	WeightedList<std::string> candidates;
	for (const auto& [id, skill] : skillRepository.skills) {
		const bool isPresent = std::ranges::any_of(
			present, [&id](const auto& other) { return other && other->skillId() == id; });
		// CanObtainSkill rejects skills rarer than the species, so the minimum weight of 1 for
		// such skills can occur only in draws from a pool.
		if (isPresent || excluded.Contains(id) || skill->isPassive() || !CanObtainSkill(*skill, species)) continue;
		candidates.Add(id, GetSkillGenerationWeight(economy, species, *skill, false));
	}
	return DrawOne(candidates);
}

bool SkillDraw::IsPoolEmpty(const CharacterInformation& species, SkillPool pool) const {
	// PoolOf would return a list with one empty id here, which does not count as empty, so the id
	// itself is tested.
	if (pool == SkillPool::Passive) return species.speciesPassiveId.empty();
	return pool != SkillPool::Random && pool != SkillPool::Undefined && PoolOf(species, pool).empty();
}

bool SkillDraw::IsSkillInPool(const CharacterInformation& species, const std::string& skillId, SkillPool pool) const {
	const std::shared_ptr<CharacterSkillInformation>* skill = skillRepository.skills.Find(skillId);
	if (!skill) return false;
	// Random has no list to search, so a skill belongs to it if range and traits fit and it is
	// learnable and not passive.
	if (pool == SkillPool::Random) return CanObtainSkillOfRangeAndTrait(**skill, species.range, species.traits);
	const std::vector<std::string> ids = PoolOf(species, pool);
	return std::ranges::find(ids, skillId) != ids.end();
}

} // namespace critters
