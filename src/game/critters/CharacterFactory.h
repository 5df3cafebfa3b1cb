#pragma once

#include "base/Owned.h"
#include "game/critters/ICharacterFactory.h"
#include "game/skills/SkillDraw.h"

class CritterServices;
class NewCharacterHandler;
struct CritterSkillSlot;

// The one place where critters come into being: new saved critters with their skills, and live critters from saved
// ones. It also brings critters from older saves in line with the game's data.
class CharacterFactory final : public Owned, public ICharacterFactory {
public:
	using Critters = OrderedMap<std::string, std::shared_ptr<CharacterInstance>>;

	explicit CharacterFactory(const CritterServices& services);

	// Of the species that the record names, or of the given one.
	std::shared_ptr<NewCharacterHandler> CreateCharacterHandlerFromInstance(
		std::shared_ptr<ICharacterInstance> characterInstance) const;
	std::shared_ptr<NewCharacterHandler> CreateCharacterHandlerFromInstanceAndInformation(
		std::shared_ptr<ICharacterInstance> characterInstance,
		std::shared_ptr<const CharacterInformation> information) const;

	// A child's skills are drawn like anybody's.
	std::shared_ptr<CharacterInstance> InstantiateCharacter(const std::string& characterId, RewardSource source,
		const ICharacterInstance* parentA = nullptr, const ICharacterInstance* parentB = nullptr) override;
	std::shared_ptr<CharacterInstance> InstantiateCharacterWithSkillsSet(const std::string& characterId,
		RewardSource source, std::vector<std::string>& skillIds, const std::string& uniqueId, Gender gender) override;

	// The critters of the first lessons, who bring the skills that the lessons show: the first friend, the first
	// capture, who makes a good merge with it, and their child.
	std::shared_ptr<CharacterInstance> InstantiateStarterCharacter(std::size_t index);
	std::shared_ptr<CharacterInstance> CreateFTUECapturableCritter();
	std::shared_ptr<CharacterInstance> InstantiateFTUEBreedingCharacter(const std::string& characterId);

	// Repairs one critter of the save. If its species is gone, it moves to the unknown ones as it is.
	void ValidateCharacterInstance(
		const std::shared_ptr<CharacterInstance>& character, Critters& roster, Critters& unknownCharacters) const;

private:
	const CharacterInformation& SpeciesOf(const std::string& characterId) const;
	CharacterInstance::Skills DrawCharacterSkills(const CharacterInformation& species) const;
	// Redraws every skill that does not belong into its slot.
	void ReRollIllegalSkills(CharacterInstance& character, const CharacterInformation& species) const;

	const CritterServices& services;
	const SkillDraw skillDraw;
};
