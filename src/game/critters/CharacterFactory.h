#pragma once

#include "game/critters/ICharacterFactory.h"
#include "game/skills/SkillDraw.h"
#include "velmora/base/Owned.h"

namespace critters {

class CritterServices;
class NewCharacterHandler;
struct CritterSkillSlot;

// The factory for critters. It creates saved critters with random skills, and live critters (NewCharacterHandler) from
// saved ones. It also repairs critters of older saves that no longer match the game's data.
class CharacterFactory final : public Owned, public ICharacterFactory {
public:
	using Critters = OrderedMap<std::string, std::shared_ptr<CharacterInstance>>;

	explicit CharacterFactory(const CritterServices& services);

	// The species is the one named by the record, or the given one.
	std::shared_ptr<NewCharacterHandler> CreateCharacterHandlerFromInstance(
		std::shared_ptr<ICharacterInstance> characterInstance) const;
	std::shared_ptr<NewCharacterHandler> CreateCharacterHandlerFromInstanceAndInformation(
		std::shared_ptr<ICharacterInstance> characterInstance,
		std::shared_ptr<const CharacterInformation> information) const;

	// Children get random skills too; the parents do not matter.
	std::shared_ptr<CharacterInstance> InstantiateCharacter(const std::string& characterId, RewardSource source,
		const ICharacterInstance* parentA = nullptr, const ICharacterInstance* parentB = nullptr) override;
	std::shared_ptr<CharacterInstance> InstantiateCharacterWithSkillsSet(const std::string& characterId,
		RewardSource source, std::vector<std::string>& skillIds, const std::string& uniqueId, Gender gender) override;

	// The critters of the first tutorials, with the fixed skills that the tutorials show: the starter, the first wild
	// critter, which can be merged with it, and their child.
	std::shared_ptr<CharacterInstance> InstantiateStarterCharacter(std::size_t index);
	std::shared_ptr<CharacterInstance> CreateFTUECapturableCritter();
	std::shared_ptr<CharacterInstance> InstantiateFTUEBreedingCharacter(const std::string& characterId);

	// Repairs a critter of the save. If its species no longer exists, the critter is moved to unknownCharacters
	// unchanged.
	void ValidateCharacterInstance(
		const std::shared_ptr<CharacterInstance>& character, Critters& roster, Critters& unknownCharacters) const;

private:
	const CharacterInformation& SpeciesOf(const std::string& characterId) const;
	CharacterInstance::Skills DrawCharacterSkills(const CharacterInformation& species) const;
	// Replaces every skill that the game's data does not allow in its slot.
	void ReRollIllegalSkills(CharacterInstance& character, const CharacterInformation& species) const;

	const CritterServices& services;
	const SkillDraw skillDraw;
};

} // namespace critters
