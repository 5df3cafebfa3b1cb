#pragma once

#include "game/rules/RewardSource.h"
#include "game/tutorials/scripts/critters/NewcomerTutorialController.h"

// Has the first captured critter put into the party. It says hello, and the dex opens.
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
