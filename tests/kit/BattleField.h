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

// Runs the real battle scene with the game's real services. The frame time is fixed and random numbers are seeded. A
// test can pass a game flow controller to the scene, or stage single fights between critters of its choice.
class BattleField : public GameWithoutScreens {
public:
	using Critter = std::shared_ptr<NewCharacterHandler>;
	using Team = std::vector<Critter>;
	static constexpr double Frame = 1.0 / 30;

	explicit BattleField(int starter = 0);
	~BattleField() override;

	// Creates a critter with exactly these skills, all purchased, and optionally a complete equipment set. It is not
	// part of the roster.
	Critter MakeCritter(const std::string& species, const std::vector<std::string>& skills = {}, int level = 9,
		EquipmentSet::SetEffect set = {});
	// Creates an enemy of the game's data with all its skills.
	Critter MakeEnemy(const std::string& id, int level, bool boss = false);
	// Adds a skill to the data: a plain hit with this value on the caster's target, at any distance. The test may
	// change the result.
	CharacterSkillInformation& DefineSkill(const std::string& id, float value = 100);

	// Places both teams and runs until the battle has started. The boss of a dungeon needs its template.
	void Fight(const Team& party, const Team& enemies, const std::string& scenery = "clover_meadow",
		const std::string& bossTemplate = "");
	// The fighter for this critter. Throws if there is none.
	CharacterWalk& FighterOf(const Critter& critter) const;
	// Ends the fight and disposes all critters created so far. For tests with thousands of fights.
	void ClearField();
	// The party for staged fights. The test may change it.
	IPartyProvider::Party& party();

	// Each frame waits until all assets are loaded, so that a fight is reproducible.
	void Step(double frame = Frame);
	void Wait(double seconds);
	[[nodiscard]] bool PlayUntil(const std::function<bool()>& condition, double limitSeconds = 120);
	// Saves a picture if PICTURES=folder is set in the environment.
	void Picture(std::string_view name) { screenshots.Save(name); }
	// The logged errors and exceptions, one line each.
	std::string Failures() const;

	Ref<GameStateController> scene;
	std::shared_ptr<BattleScreens> screens;
	// Contains the game's services and the screens.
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
