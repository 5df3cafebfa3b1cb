#pragma once

#include "base/events/BindableEvent.h"
#include "engine/math/Geometry.h"
#include "engine/scene/ReferenceDescriptor.h"
#include "engine/scene/TemplateRef.h"
#include "engine/tasks/Task.h"
#include "game/battle/BattleSetup.h"
#include "game/battle/scene/BodySpacing.h"
#include "game/battle/simulation/GameState.h"
#include "game/roster/IPartyProvider.h"

class BenchmarkManager;
class CharacterPack;
class CharacterWalk;
class FighterServices;
class HealthBar;
class IGameplayElementsProvider;
class ScenarioScrollView;
class WindController;

// The heart of a battle scene. It holds both teams, runs one simulation step per frame, lets the scenery scroll and the
// next enemies approach, starts each battle and judges its result. Which battle comes next, and what follows a result,
// is up to a flow controller. Its template has the address "GameStateController" and needs the game's services.
class GameStateController : public Component {
public:
	using Critter = std::shared_ptr<NewCharacterHandler>;

	// What a game mode brings to the scene. The party provider must outlive it.
	struct Stage {
		static constexpr float ShortApproach = 1.85f;
		static constexpr float LongApproach = 5.1f;

		IPartyProvider* partyProvider = nullptr;
		std::shared_ptr<IGameplayElementsProvider> gameplayElementsProvider;
		std::string scenarioId;
		AssetKey scenarioTemplateAddress;
		GameStateOrigin gameStateOrigin{};
		float enemyPackSpawnDistance = ShortApproach; // how far new enemies walk before their battle starts
	};

	TemplateRef characterTemplate;
	TemplateRef characterPackTemplate; // for enemy teams
	TemplateRef ballAnimationTemplate;
	Ref<ScenarioScrollView> scenarioScrollView;
	Ref<WindController> wind;
	Ref<CharacterPack> allyPack;

	// Handed over by a flow, and taken with the next frame.
	std::shared_ptr<const BattleSetup> nextBattle;

	// The battle loop: GameStateController.cpp

	// Ends when the scenery is on show.
	Task<> Load(Stage stage, CancellationToken cancellation);
	// Clears the field, places the party in full health and lets it walk.
	void RestartGameplay();
	void DisposeGameplay();
	void ApplyGameState(GameState newGameState);

	GameState gameState() const { return gameState_.value(); }
	IEventBinder<GameState>& gameStateBinder() { return gameState_; }
	// These three are raised inside the step.
	IEventBinder<>& victoryEventBinder() { return victoryEvent; }
	IEventBinder<>& defeatEventBinder() { return defeatEvent; }
	IEventBinder<>& battleStartedBinder() { return battleStarted; }
	IEventBinder<Ref<CharacterWalk>>& onCharacterInstantiated() { return characterInstantiated; }
	// The party without its empty slots, and the enemies in the order of their setup.
	const std::vector<Critter>& teamACharacters() const { return allyCharacters; }
	const std::vector<Critter>& teamBCharacters() const { return enemyCharacters; }
	// Null between battles.
	CharacterPack* enemyPack() const;

	// The point of the world that rewards fly from.
	Vector3 rewardPosition() const;
	// The scenery stands still while the party follows a script.
	void SetCinematicMode(CinematicMode mode);
	void PreparePortal(bool enter);
	// So far ahead that it arrives with the next enemies.
	void ShowChest(bool bossChest);
	void OpenChest(bool bossChest);
	void HideChest();
	void SetBossHealthBar(HealthBar* healthBar);
	// What a dungeon's boss is made from.
	void SetCustomBossTemplate(std::shared_ptr<const Template> boss) { bossTemplate = std::move(boss); }

	void List(Members& m) override;
	void Injected(const FighterServices& services, BenchmarkManager& benchmarkManager);
	void OnUpdate() override;
	void OnDestroyed() override;

	// Placing fighters: GameStateControllerTeams.cpp

	// Follows a change of the party a second later, so that several changes are shown as one.
	void UpdatePlayerParty();
	// Brings back who has fallen and heals the whole party.
	void ReviveTeam();
	// During a battle: brings a boss's fallen helpers back.
	void ReviveEnemies();

	// The fight for a wild critter: GameStateControllerCapture.cpp

	bool inCaptureMode() const { return inCaptureMode_; }
	// Everybody but the leader steps aside.
	void EnterCaptureMode();
	void ExitCaptureMode();
	// Ends when the capture has been shown. Cancelling ends the wait, not the motion.
	Task<> CaptureCritterMotion(CancellationToken cancellation);
	// The wild critter runs away.
	void CaptureTimeout();
	// It is sent flying.
	void SkipCapture();

private:
	// From its spot: where who joins the party, or returns to it, appears.
	static constexpr Vector3 EntryOffset{-1.5f, 0};

	struct Placement {
		bool ally = false;
		bool boss = false;
		bool capturable = false;
		int forceSpot = -1; // -1: the first empty one
		bool announced = true;
	};

	void PrepareNextBattle();
	void StartBattle();
	void Walk();
	void JudgeResult();
	void SpaceBodies();
	void SetUpForBattle(CharacterWalk& fighter);
	// The party's first.
	std::vector<Ref<CharacterWalk>> AllFighters() const;

	// Null when there is no spot for it, or it stands there already.
	CharacterWalk* InstantiateCharacter(const Critter& critter, CharacterPack& pack, const Placement& placement);
	CharacterWalk& MakeFighter(bool boss);
	CharacterWalk* InstantiateAlly(const Critter& member, int slot);
	// Null unless a living fighter of the party holds it.
	CharacterWalk* FighterOf(const Critter& member) const;
	void InstantiateParty();
	void InstantiateEnemyParty();
	void NoteParty();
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
	IPartyProvider::Party placedParty; // as the field shows it
	std::vector<Critter> allyCharacters;
	std::vector<Critter> enemyCharacters;
	bool battleIsReady = false; // enemies are on their way
	float walkingDistance = 0; // how far they have come
	bool inCaptureMode_ = false;
	bool readyToChangeParty = false;
	CancellationSource destroyTokenSource;
};
