#pragma once

#include "game/battle/fighters/IEnemyManager.h"
#include "velmora/base/Owned.h"

namespace critters {

class AreasManager;
class CharacterFactory;
class DifficultyManager;
class Economy;
struct EnemyRepository;

// Creates live enemies from the entries of a wave. Enemies and bosses are built from the table of enemy species; a wild
// critter comes with a saved record.
class EnemyFactory final : public Owned, public IEnemyManager {
public:
	EnemyFactory(EnemyRepository& enemyRepository, const Economy& economy, const AreasManager& areasManager,
		const DifficultyManager& difficultyManager, const CharacterFactory& characterFactory);

	const EnemyData& EnemyById(const std::string& critterId) const override;
	std::shared_ptr<NewCharacterHandler> CreateEnemyCharacterData(const EnemyAreaData& enemyAreaData,
		const AreaIndex& stage, std::shared_ptr<ICharacterInstance> capturableCharacterInstance,
		bool forceAllSkillsAvailable, const std::vector<std::string>& extraSkills) const override;

private:
	std::shared_ptr<NewCharacterHandler> CreateWildCritter(std::shared_ptr<ICharacterInstance> instance) const;
	std::shared_ptr<NewCharacterHandler> CreateEnemy(const EnemyAreaData& entry, const AreaIndex& stage,
		bool forceAllSkillsAvailable, const std::vector<std::string>& extraSkills) const;

	const EnemyRepository& enemyRepository;
	const Economy& economy;
	const AreasManager& areasManager;
	const DifficultyManager& difficultyManager;
	const CharacterFactory& characterFactory;
};

} // namespace critters
