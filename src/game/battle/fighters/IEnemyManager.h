#pragma once

#include <memory>
#include <string>
#include <vector>

class ICharacterInstance;
class NewCharacterHandler;
struct AreaIndex;
struct EnemyAreaData;
struct EnemyData;

// Makes the live critters of an enemy team.
class IEnemyManager {
public:
	virtual ~IEnemyManager() = default;
	// Throws when the data have no such enemy.
	virtual const EnemyData& EnemyById(const std::string& critterId) const = 0;
	// The saved critter counts for a capturable entry only, the skills only for the others. The caller disposes the
	// result.
	virtual std::shared_ptr<NewCharacterHandler> CreateEnemyCharacterData(const EnemyAreaData& enemyAreaData,
		const AreaIndex& stage, std::shared_ptr<ICharacterInstance> capturableCharacterInstance = nullptr,
		bool forceAllSkillsAvailable = false, const std::vector<std::string>& extraSkills = {}) const = 0;
};
