#pragma once

#include "game/skills/SkillStatRepository.h"

namespace critters {

// Gives battles the limits within which skills may change a stat.
class ISkillStatProvider {
public:
	virtual ~ISkillStatProvider() = default;
	virtual const std::vector<std::shared_ptr<SkillStatData>>& GetSkillStatList() const = 0;
	// Null if there is no entry for the stat.
	virtual const SkillStatData* GetSkillStat(CharacterStat stat) const = 0;
};

// The limits within which skills may change stats, read from the game's data.
class SkillStatManager : public ISkillStatProvider {
public:
	explicit SkillStatManager(SkillStatRepository& repository) : repository(repository) { repository.Prepare(); }

	const std::vector<std::shared_ptr<SkillStatData>>& GetSkillStatList() const override {
		return repository.skillStatsList;
	}
	const SkillStatData* GetSkillStat(CharacterStat stat) const override {
		return repository.skillStats.ValueOr(stat, nullptr).get();
	}

private:
	const SkillStatRepository& repository;
};

} // namespace critters
