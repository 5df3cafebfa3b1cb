#pragma once

#include "game/battle/fighters/CharacterWalk.h"
#include "game/battle/scene/CharacterPack.h"
#include "game/battle/scene/GameStateController.h"
#include "game/critters/NewCharacterHandler.h"
#include "game/skills/CharacterSkillInformation.h"
#include "game/skills/NewSkillHandler.h"
#include "kit/BattleScreens.h"
#include "kit/GameWithoutScreens.h"
#include "kit/Screenshots.h"

// The real battle scene on the game's real services, with a fixed frame time and seeded chance. A test either hands it
// a flow controller, or stages single fights between critters of its own choice.
class BattleField : public GameWithoutScreens {
public:
	using Critter = std::shared_ptr<NewCharacterHandler>;
	using Team = std::vector<Critter>;
	static constexpr double Frame = 1.0 / 30;

	explicit BattleField(int starter = 0);
	~BattleField() override;

	// Of a species, with exactly these skills, all bought, and a whole set if one is named. It belongs to no roster.
	Critter MakeCritter(const std::string& species, const std::vector<std::string>& skills = {}, int level = 9,
		EquipmentSet::SetEffect set = {});
	// Of the table of enemies, with all its skills.
	Critter MakeEnemy(const std::string& id, int level, bool boss = false);
	// A new skill in the data: a plain blow of this size at the caster's target, from any distance. Change it at will.
	CharacterSkillInformation& DefineSkill(const std::string& id, float value = 100);

	// Places both teams and plays until their battle has begun. A dungeon's boss needs its template.
	void Fight(const Team& party, const Team& enemies, const std::string& scenery = "clover_meadow",
		const std::string& bossTemplate = "");
	// The one that holds this critter; throws when there is none.
	CharacterWalk& FighterOf(const Critter& critter) const;
	// Ends the fight and the critters that were made so far, for a test that makes thousands.
	void ClearField();
	// The party of staged fights, which a test may change.
	IPartyProvider::Party& party();

	// Each frame waits for what is loading, so that a seed always gives the same fight.
	void Step(double frame = Frame);
	void Wait(double seconds);
	[[nodiscard]] bool PlayUntil(const std::function<bool()>& condition, double limitSeconds = 120);
	// With PICTURES=folder in the environment.
	void Picture(std::string_view name) { screenshots.Save(name); }
	// What was logged as an error or exception, one line each.
	std::string Failures() const;

	Ref<GameStateController> scene;
	std::shared_ptr<BattleScreens> screens;
	// The game's services and the screens.
	std::shared_ptr<Scope> battleScope;
	int victories = 0;
	int defeats = 0;

private:
	struct StagedParty;

	void DisposeCritters();

	std::unique_ptr<StagedParty> stagedParty;
	std::vector<std::weak_ptr<NewCharacterHandler>> made;
	std::vector<std::string> engineFailures;
	Token engineLog;
	Screenshots screenshots;
};
