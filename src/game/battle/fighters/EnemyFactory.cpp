/*
 * Turns one wave entry into a live critter handler, along one of two paths chosen by the entry's
 * stage type. A capturable entry wraps the record passed in and strengthens it. Other entries are
 * looked up in the species table, from which a temporary character description, a skill list and a
 * new instance are built. Both paths end with a recalculation of the stats, after levels and
 * multipliers are set. The repository is prepared in the constructor, before the first lookup.
 */
#include "game/battle/fighters/EnemyFactory.h"

#include "game/campaign/AreaData.h"
#include "game/campaign/AreaIndex.h"
#include "game/campaign/AreasManager.h"
#include "game/campaign/DifficultyManager.h"
#include "game/campaign/EnemyRepository.h"
#include "game/critters/CharacterFactory.h"
#include "game/critters/CharacterInformation.h"
#include "game/critters/CharacterInstance.h"
#include "game/critters/NewCharacterHandler.h"
#include "game/data/Economy.h"
#include "velmora/base/text/Text.h"

namespace critters {

namespace {

// Copies a species into the form that characters use, so that enemies can go through the same
// CharacterFactory. Both sprites are the same picture, so an enemy looks alike whether shown as
// baby or adult.
std::shared_ptr<CharacterInformation> InformationOf(const EnemyData& species) {
	auto information = std::make_shared<CharacterInformation>();
	information->id = species.critterId;
	information->name = species.nameKey;
	information->babySprite = information->adultSprite = species.sprite;
	information->hp = species.hp;
	information->attack = species.attack;
	information->defense = species.defense;
	information->speed = species.speed;
	information->accuracy = species.accuracy;
	information->resistance = species.resistance;
	information->criticalChance = species.critChance;
	information->criticalDamage = species.critDamage;
	information->traits = species.traits;
	information->size = species.size;
	return information;
}

// The order is passives, starter, specials, then extras, and duplicates are kept. Only the
// specials depend on the level.
CharacterInstance::Skills SkillsOf(
	const EnemyData& species, std::uint8_t level, bool forceAll, const std::vector<std::string>& extraSkills) {
	CharacterInstance::Skills skills;
	const auto learn = [&](const std::string& id) {
		skills.push_back(
			std::make_shared<CharacterSkillInstance>(id, 0, SkillInstanceState::Available, 0, SkillPool::Undefined));
	};
	// A blank id means that the species has no skill in this slot. forceAll lifts the level
	// requirement but does not fill a blank slot.
	const auto learnSpecial = [&](const std::string& id, std::int32_t slot) {
		if (!IsBlank(id) && (forceAll || level >= NewCharacterHandler::EnemyLevelToUnlockSkill(slot))) learn(id);
	};
	for (const std::string& id : species.GetPassives()) learn(id);
	if (!IsBlank(species.starterSkill)) learn(species.starterSkill);
	learnSpecial(species.specialAttack01, 0);
	learnSpecial(species.specialAttack02, 1);
	for (const std::string& id : extraSkills) learn(id);
	return skills;
}

} // namespace

// Keeps references only, so all five objects must outlive the factory. Prepare is called on the
// parameter because the member of the same name is const.
EnemyFactory::EnemyFactory(EnemyRepository& enemyRepository, const Economy& economy, const AreasManager& areasManager,
	const DifficultyManager& difficultyManager, const CharacterFactory& characterFactory)
	: enemyRepository(enemyRepository),
	  economy(economy),
	  areasManager(areasManager),
	  difficultyManager(difficultyManager),
	  characterFactory(characterFactory) {
	enemyRepository.Prepare();
}

// The id must exist in the table, as the result is dereferenced directly. The reference points
// into the repository and is not a copy.
const EnemyData& EnemyFactory::EnemyById(const std::string& critterId) const {
	return *enemyRepository.enemies.At(critterId);
}

// capturableCharacterInstance is used only for a capturable entry; the stage, forced skills and
// extra skills only for the others.
std::shared_ptr<NewCharacterHandler> EnemyFactory::CreateEnemyCharacterData(const EnemyAreaData& enemyAreaData,
	const AreaIndex& stage, std::shared_ptr<ICharacterInstance> capturableCharacterInstance,
	bool forceAllSkillsAvailable, const std::vector<std::string>& extraSkills) const {
	const std::shared_ptr<NewCharacterHandler> critter = enemyAreaData.stageType == EnemyAreaData::StageType::Capturable
		? CreateWildCritter(std::move(capturableCharacterInstance))
		: CreateEnemy(enemyAreaData, stage, forceAllSkillsAvailable, extraSkills);
	// Done last, so that the stats take in the wild multipliers or the level and rank set on the
	// instance.
	critter->RecalculateStats();
	return critter;
}

std::shared_ptr<NewCharacterHandler> EnemyFactory::CreateWildCritter(
	std::shared_ptr<ICharacterInstance> instance) const {
	const auto critter = characterFactory.CreateCharacterHandlerFromInstance(std::move(instance));
	// Only attack and health are scaled; the other stats stay as the record gives them.
	for (const CharacterStat stat : {CharacterStat::Attack, CharacterStat::HP})
		critter->AddStatsMultiplier(
			stat, Economy::WildCritterMultiplierKey, economy.WildCritterStatMultiplier(), false);
	critter->isCapturable = true;
	return critter;
}

std::shared_ptr<NewCharacterHandler> EnemyFactory::CreateEnemy(const EnemyAreaData& entry, const AreaIndex& stage,
	bool forceAllSkillsAvailable, const std::vector<std::string>& extraSkills) const {
	const EnemyData& species = EnemyById(entry.critterId);
	const std::shared_ptr<const CharacterInformation> information = InformationOf(species);
	// A level is one byte. The game's data keep the sum below 256.
	const auto level = static_cast<std::uint8_t>(entry.level + difficultyManager.GetEnemyBonusLevel(stage));

	// The skills are chosen with the same level that SetLevel stores below, so unlocked specials
	// and the enemy's level agree.
	const auto instance = std::make_shared<CharacterInstance>(
		*information, RewardSource::Undefined, SkillsOf(species, level, forceAllSkillsAvailable, extraSkills));
	instance->SetLevel(level);
	instance->SetXp(0);
	instance->SetGender(RandomGender());
	instance->SetRank(static_cast<std::uint8_t>(entry.rank));

	const auto critter = characterFactory.CreateCharacterHandlerFromInstanceAndInformation(instance, information);
	critter->isBoss = entry.stageType == EnemyAreaData::StageType::Boss;
	// Ordinary enemies return here and get no custom name.
	if (!critter->isBoss) return critter;
	// The entry's own key takes precedence. Only when it is empty is the area's boss wave read,
	// and then stage.level must be a valid index into its levels.
	critter->customName = entry.nameOverrideKey.empty()
		? areasManager.GetAreaData(stage).levels.at(stage.level).bossWave.customEnemyName
		: entry.nameOverrideKey;
	return critter;
}

} // namespace critters
