#pragma once

#include "game/save/storages/BaseStorage.h"
#include "velmora/base/Enum.h"
#include "velmora/base/collections/OrderedMap.h"

namespace critters {

// The tutorials of the first-time user experience (FTUE).
ENUM(TutorialType, Intro, Boss1Intro, GearEquip, Boss2Intro, Boss2Defeat, SkillUnlock, Boss2Retry, Boss2Victory,
	Capture, PartyManagement, Boss3Intro, Boss4Intro, Boss5Intro, Breed, PartyManagement2, Boss5Retry, Boss5Victory,
	World2Intro, FarmFail, ResumeJourney, GearUpgrade, GearSet, RankUp, RetryAfterBreed, Farm_1, XpUp, SkillUp,
	TapRetry, Boss1Victory, FTUEComplete);

// Saves hold the number, so new values come at the end.
ENUM(TutorialStep, NotStarted, Triggered, Step_2, Step_3, Step_4, Step_5, Step_6, Step_7, Step_8, Done = 99);

// The player's progress in the first-time user experience (FTUE).
class FtueStorage : public BaseStorage<FtueStorage> {
public:
	NAMED(FtueStorage);

	bool ftueComplete = false;
	std::int32_t failPower = 0; // of the party when it was first defeated
	OrderedMap<TutorialType, TutorialStep> ftueSteps;

	bool saveOnCloud() const override { return true; }
	void List(Members& m);
};

} // namespace critters
