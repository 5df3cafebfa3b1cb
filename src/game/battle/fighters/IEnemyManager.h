#pragma once

#include <memory>
#include <string>
#include <vector>

namespace critters {

class ICharacterInstance;
class NewCharacterHandler;
struct AreaIndex;
struct EnemyAreaData;
struct EnemyData;

// Creates the live critters of an enemy team.
class IEnemyManager {
public:
	virtual ~IEnemyManager() = default;
	// Throws for an unknown enemy.
	virtual const EnemyData& EnemyById(const std::string& critterId) const = 0;
	// capturableCharacterInstance is used only for entries that can be captured, and the skill parameters only for all
	// others. The caller disposes the result.
	virtual std::shared_ptr<NewCharacterHandler> CreateEnemyCharacterData(const EnemyAreaData& enemyAreaData,
		const AreaIndex& stage, std::shared_ptr<ICharacterInstance> capturableCharacterInstance = nullptr,
		bool forceAllSkillsAvailable = false, const std::vector<std::string>& extraSkills = {}) const = 0;
};

} // namespace critters
