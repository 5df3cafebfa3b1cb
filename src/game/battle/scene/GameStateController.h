#pragma once

#include "game/battle/BattleSetup.h"
#include "game/battle/scene/BodySpacing.h"
#include "game/battle/simulation/GameState.h"
#include "game/roster/IPartyProvider.h"
#include "velmora/base/events/BindableEvent.h"
#include "velmora/engine/math/Geometry.h"
#include "velmora/engine/scene/ReferenceDescriptor.h"
#include "velmora/engine/scene/TemplateRef.h"
#include "velmora/engine/tasks/Task.h"

namespace critters {

class BenchmarkManager;
class CharacterPack;
class CharacterWalk;
class FighterServices;
class HealthBar;
class IGameplayElementsProvider;
class ScenarioScrollView;
class WindController;

// The battle scene. It holds both teams, runs one simulation step per frame, scrolls the scenery, lets the next enemies
// approach, starts the battle and detects victory or defeat. An IGameFlowController decides which battle comes next and
// what follows a result.
class GameStateController : public Component {
public:
	using Critter = std::shared_ptr<NewCharacterHandler>;

	// The parameters of a game mode. The party provider must outlive the scene.
	struct Stage {
		static constexpr float ShortApproach = 1.85f;
		static constexpr float LongApproach = 5.1f;

		IPartyProvider* partyProvider = nullptr;
		std::shared_ptr<IGameplayElementsProvider> gameplayElementsProvider;
		std::string scenarioId;
		AssetKey scenarioTemplateAddress;
		GameStateOrigin gameStateOrigin{};
		float enemyPackSpawnDistance = ShortApproach; // how far new enemies walk before the battle starts
	};

	TemplateRef characterTemplate;
	TemplateRef characterPackTemplate; // for enemy teams
	TemplateRef ballAnimationTemplate;
	Ref<ScenarioScrollView> scenarioScrollView;
	Ref<WindController> wind;
	Ref<CharacterPack> allyPack;

	// Set by the game flow. The scene takes it in the next frame.
	std::shared_ptr<const BattleSetup> nextBattle;

	// The game loop: GameStateController.cpp

	// Completes when the scenery is loaded.
	Task<> Load(Stage stage, CancellationToken cancellation);
	// Removes all fighters, then places the party with full health and lets it walk.
	void RestartGameplay();
	void DisposeGameplay();
	void ApplyGameState(GameState newGameState);

	GameState gameState() const { return gameState_.value(); }
	IEventBinder<GameState>& gameStateBinder() { return gameState_; }
	// These three are raised during a simulation step.
	IEventBinder<>& victoryEventBinder() { return victoryEvent; }
	IEventBinder<>& defeatEventBinder() { return defeatEvent; }
	IEventBinder<>& battleStartedBinder() { return battleStarted; }
	IEventBinder<Ref<CharacterWalk>>& onCharacterInstantiated() { return characterInstantiated; }
	// The party without empty slots, and the enemies in the order of their BattleSetup.
	const std::vector<Critter>& teamACharacters() const { return allyCharacters; }
	const std::vector<Critter>& teamBCharacters() const { return enemyCharacters; }
	// Null between battles.
	CharacterPack* enemyPack() const;

	// The world position at which reward animations start.
	Vector3 rewardPosition() const;
	// In cinematic mode the party follows a script, and the scenery does not scroll.
	void SetCinematicMode(CinematicMode mode);
	void PreparePortal(bool enter);
	// Places the chest so far ahead that it arrives together with the next enemies.
	void ShowChest(bool bossChest);
	void OpenChest(bool bossChest);
	void HideChest();
	void SetBossHealthBar(HealthBar* healthBar);
	// The template for the boss of a dungeon.
	void SetCustomBossTemplate(std::shared_ptr<const Template> boss) { bossTemplate = std::move(boss); }

	void List(Members& m) override;
	void Injected(const FighterServices& services, BenchmarkManager& benchmarkManager);
	void OnUpdate() override;
	void OnDestroyed() override;

	// Placing fighters: GameStateControllerTeams.cpp

	// Shows a change of the party after a delay of one second (debounced), so that several changes are shown at once.
	void UpdatePlayerParty();
	// Revives defeated party members and heals the whole party.
	void ReviveTeam();
	// Revives the defeated helpers of a boss during a battle.
	void ReviveEnemies();

	// Captures: GameStateControllerCapture.cpp

	bool inCaptureMode() const { return inCaptureMode_; }
	// All party members except the leader walk off.
	void EnterCaptureMode();
	void ExitCaptureMode();
	// Completes when the animation has ended. Cancelling ends only the wait, not the animation.
	Task<> CaptureCritterMotion(CancellationToken cancellation);
	// Lets the wild critter run away.
	void CaptureTimeout();
	// Knocks the wild critter away.
	void SkipCapture();

private:
	void Advance();

	// Relative to a fighter's spot: where a new or returning party member appears.
	static constexpr Vector3 EntryOffset{-1.5f, 0};

	struct Placement {
		bool ally = false;
		bool boss = false;
		bool capturable = false;
		int forceSpot = -1; // -1 selects the first empty spot
		bool announced = true;
	};

	void PrepareNextBattle();
	void StartBattle();
	void Walk();
	void JudgeResult();
	// True if nobody has lost health for so long that nobody will, such as when all attacks do no damage.
	bool IsStalemate();
	void SpaceBodies();
	void SetUpForBattle(CharacterWalk& fighter);
	// The party comes first.
	std::vector<Ref<CharacterWalk>> AllFighters() const;

	// Returns null if there is no free spot, or the critter already stands there.
	CharacterWalk* InstantiateCharacter(const Critter& critter, CharacterPack& pack, const Placement& placement);
	CharacterWalk& MakeFighter(bool boss);
	CharacterWalk* InstantiateAlly(const Critter& member, int slot);
	// Null if the party has no living fighter for this critter.
	CharacterWalk* FighterOf(const Critter& member) const;
	void InstantiateParty();
	void InstantiateEnemyParty();
	void NoteParty();
	void RestoreParty();
	Task<> RefreshPartyLater();
	void RefreshParty();
	void PlacePartyMember(const Critter& member, int slot, CharacterWalk* fighter);
	void JoinRunningGame(CharacterWalk& fighter);
	void UpdateBattleData();

	Task<> PlayCapture();

	const FighterServices* services = nullptr;
	Stage stage;
	Ref<HealthBar> bossHealthBar;
	std::shared_ptr<const Template> bossTemplate;

	BindableEvent<GameState> gameState_;
	BindableEvent<> victoryEvent;
	BindableEvent<> defeatEvent;
	BindableEvent<> battleStarted;
	BindableEvent<Ref<CharacterWalk>> characterInstantiated;

	Ref<CharacterPack> enemyPack_;
	BodySpacing bodySpacing;
	IPartyProvider::Party placedParty; // the party as the scene shows it
	std::vector<Critter> allyCharacters;
	std::vector<Critter> enemyCharacters;
	bool battleIsReady = false; // true while new enemies approach
	float walkingDistance = 0; // how far the enemies have come
	double healthOfAll = 0; // in the last step of the battle
	float standstill = 0; // gameplay seconds in which nobody has lost health
	bool inCaptureMode_ = false;
	bool readyToChangeParty = false;
	CancellationSource destroyTokenSource;
};

} // namespace critters
