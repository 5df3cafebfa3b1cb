#pragma once

#include "game/debug/BaseCheatsContainer.h"
#include "game/rules/Rarity.h"

namespace critters {

class CharacterFactory;
class CharacterInstance;
class CharacterRepository;
class Economy;
class EquipmentFactory;
struct CharacterInformation;
struct CharacterSkillRepository;
enum class CharacterRole : std::uint8_t;

// Debug options to create critters, and to change their levels and skills.
class CrittersCheatsContainer : public BaseCheatsContainer {
public:
	CrittersCheatsContainer(CheatServices& services, const Economy& economy, CharacterFactory& characterFactory,
		const EquipmentFactory& equipmentFactory, const CharacterRepository& characterRepository,
		const CharacterSkillRepository& skillRepository)
		: BaseCheatsContainer(services),
		  economy(economy),
		  characterFactory(characterFactory),
		  equipmentFactory(equipmentFactory),
		  characterRepository(characterRepository),
		  skillRepository(skillRepository) {}

	const char* name() const override { return "Critters"; }
	std::vector<DebugOption> GetOptions() override;

private:
	using Critter = std::shared_ptr<CharacterInstance>;
	using Change = std::function<void(CharacterInstance&)>;

	// ChangeLive changes only the cache, ChangeBoth also the save.
	void ChangeLive(const std::string& uniqueId, const Change& change);
	void ChangeBoth(const std::string& uniqueId, const Change& change);
	void ChangeAll(const Change& change);
	void SetLevel(CharacterInstance& critter, std::int32_t wished) const;
	std::string FirstPartyMember() const;

	void SetTargetCreatureToLevel();
	void SetAllCreatureToMaxLevel();
	void IncreaseSkillsLevelsByOne();

	Critter Create(const CharacterInformation& species) const;
	void AddCritter(const CharacterInstance& critter);
	void AddCritterToRosterFromRarity();
	void AddCritterToRosterFromId();
	void GenAllCritters();

	void SetSkill();
	void TestTutorialBug();
	void DreamTeam();
	Critter CreateDreamMember(CharacterRole role) const;
	void TeachBestSkills(CharacterInstance& critter) const;

	const Economy& economy;
	CharacterFactory& characterFactory;
	const EquipmentFactory& equipmentFactory;
	const CharacterRepository& characterRepository;
	const CharacterSkillRepository& skillRepository;

	std::int32_t level = 20;
	std::int32_t critterPartyIndex = 0;
	std::int32_t amount = 1;
	Rarity rarity = Rarity::Common;
	std::string critterId = "chicken_rat";
	std::int32_t skillIndex = 0;
	std::string skillId;
	std::int32_t skillRank = 0;
};

} // namespace critters
