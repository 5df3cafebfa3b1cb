#pragma once

#include "game/rules/RewardSource.h"
#include "game/tutorials/scripts/critters/NewcomerTutorialController.h"

namespace critters {

// Teaches the player to add the first captured critter to the party. Then it unlocks the dex.
class EquipCapturedCharacterTutorialController final : public NewcomerTutorialController {
public:
	static constexpr const char* TutorialId = "EquipCapturedCharacter";

	using NewcomerTutorialController::NewcomerTutorialController;

	std::string tutorialKey() const override { return TutorialId; }
	bool isFtueTutorial() const override { return true; }

private:
	Task<> Script(std::int8_t step) override;
	RewardSource source() const override { return RewardSource::CharacterCapture; }
	Task<> LeadIntoParty();
};

} // namespace critters
