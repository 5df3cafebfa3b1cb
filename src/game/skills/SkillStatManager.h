#pragma once

#include "game/skills/SkillStatRepository.h"

// Tells battles how far skills may change a stat.
class ISkillStatProvider {
public:
	virtual ~ISkillStatProvider() = default;
	virtual const std::vector<std::shared_ptr<SkillStatData>>& GetSkillStatList() const = 0;
	// Null when there is no row for the stat.
	virtual const SkillStatData* GetSkillStat(CharacterStat stat) const = 0;
};

// The ranges of values that skills may give to stats.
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
