#pragma once

#include "game/rules/RewardSource.h"
#include "game/tutorials/scripts/TutorialDirector.h"
#include "game/tutorials/scripts/critters/NewcomerTutorialController.h"

namespace critters {

class PartyManagementPopupView;

// Teaches the player to add the first bred critter to the party, if necessary in place of the weakest member. Then the
// party returns to the boss.
class BreedCharacterEquipTutorialController final : public NewcomerTutorialController {
public:
	static constexpr const char* TutorialId = "BreedCharacterEquip";

	using NewcomerTutorialController::NewcomerTutorialController;

	std::string tutorialKey() const override { return TutorialId; }

private:
	Task<> Script(std::int8_t step) override;
	RewardSource source() const override { return RewardSource::CharacterBreeding; }
	std::vector<TutorialDirector::Target> GetPartyTargets(const PartyManagementPopupView& view) const;
};

} // namespace critters
