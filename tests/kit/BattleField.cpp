/*
 * Stages fights in the real battle scene for tests. The constructor builds a camera, a canvas and
 * a scope with the test's screens, then instantiates the scene from its template. A test makes
 * critters and skills, hands two teams to Fight(), and steps, waits or plays on until a condition
 * holds; all of these go through Step(), which first waits for background work. Critters made here
 * are tracked until ClearField() or the destructor disposes them, and Failures() gathers what was
 * logged.
 */
#include "kit/BattleField.h"

#include "game/battle/feedback/StatusConditionManager.h"
#include "game/battle/fighters/IEnemyManager.h"
#include "game/battle/simulation/GameplayStatic.h"
#include "game/campaign/AreaData.h"
#include "game/campaign/AreaIndex.h"
#include "game/critters/CharacterFactory.h"
#include "game/critters/CharacterInstance.h"
#include "game/critters/CharacterRepository.h"
#include "game/rewards/RewarderService.h"
#include "game/skills/CharacterSkillRepository.h"
#include "velmora/engine/Log.h"
#include "velmora/engine/picture/Canvas.h"
#include "velmora/engine/scene/Templates.h"
#include "velmora/engine/scene/World.h"
#include "velmora/engine/tasks/WorkerPool.h"
#include "velmora/engine/ui/Rectangle.h"

// The party that the scene reads in staged fights. Nothing here raises the changed event, and an
// index outside the party throws.
struct BattleField::StagedParty : IPartyProvider {
	Party members;
	mutable BindableEvent<> changed;

	IEventBinder<>& partyChangedBinder() const override { return changed; }
	Critter GetPartyMember(std::int32_t index) const override { return members.at(index); }
	Party GetParty() override { return members; }
};

BattleField::BattleField(int starter)
	: GameWithoutScreens(Start::WithFirstCritter, starter), stagedParty(std::make_unique<StagedParty>()) {
	Object& camera = Object::Make("Camera");
	camera.transform().SetPosition({0, 7.2f, -5});
	camera.transform().SetAngles({30, 0, 0});
	GameplayStatic::mainCameraInstance = &camera.Add<Camera>();
	Object& canvas = Object::Make("Interface");
	canvas.Add<Canvas>();
	canvas.Add<Rectangle>().Stretch();

	battleScope = Make<Scope>(services());
	screens = battleScope->Create<BattleScreens>(canvas);
	battleScope->Instance(screens).As<IToastFactory>();
	scene = Templates::Get("GameStateController")->Instantiate(nullptr, battleScope.get()).Find<GameStateController>();
	scene->victoryEventBinder().Bind([this] { ++victories; });
	scene->defeatEventBinder().Bind([this] { ++defeats; });
	engineLog = Log::lines().Bind([this](const LogLine& line) {
		if (line.kind != LogKind::Information) engineFailures.push_back(line.message);
	});
	Step(0);
	// Drops what the engine logged during setup, so Failures() reports only later engine lines.
	engineFailures.clear();
}

// The log handler captures this, so it goes first. The scene works with the critters and the
// scope's services and therefore has to end before them.
BattleField::~BattleField() {
	engineLog->Dispose();
	if (scene) scene->object().Destroy();
	DisposeCritters();
	Step(0);
	battleScope->Dispose();
}

void BattleField::DisposeCritters() {
	// The list is emptied before the loop, so a later call does not meet these critters again.
	// Those already gone are skipped.
	for (const auto& each : std::exchange(made, {})) {
		if (const Critter critter = each.lock()) critter->Dispose();
	}
	stagedParty->members = {};
}

void BattleField::ClearField() {
	scene->ApplyGameState(GameState::Undefined);
	scene->DisposeGameplay();
	DisposeCritters();
}

BattleField::Critter BattleField::MakeCritter(
	const std::string& species, const std::vector<std::string>& skills, int level, EquipmentSet::SetEffect set) {
	const auto saved = Get<CharacterFactory>().InstantiateCharacter(species, RewardSource::Undefined);
	saved->SetLevel(static_cast<std::uint8_t>(level));
	saved->skills().clear();
	for (const std::string& id : skills)
		saved->skills().push_back(
			std::make_shared<CharacterSkillInstance>(id, 0, SkillInstanceState::Available, 0, SkillPool::Undefined));
	for (const EquipmentType slot : ValuesOf<EquipmentType>()) {
		if (set == EquipmentSet::SetEffect{} || slot == EquipmentType::Undefined) continue;
		saved->items().Set(
			slot, std::make_shared<CharacterEquipmentInstance>(set, 0, Rarity::Rare, slot, RewardSource::Undefined));
	}
	// Level, skills and items are set on the saved instance first, since the handler is made from
	// it.
	const Critter critter = Get<CharacterFactory>().CreateCharacterHandlerFromInstance(saved);
	made.push_back(critter);
	return critter;
}

BattleField::Critter BattleField::MakeEnemy(const std::string& id, int level, bool boss) {
	EnemyAreaData entry;
	entry.critterId = id;
	entry.level = level;
	entry.stageType = boss ? EnemyAreaData::StageType::Boss : EnemyAreaData::StageType::Enemy;
	const Critter critter = Get<IEnemyManager>().CreateEnemyCharacterData(entry, {}, nullptr, true);
	made.push_back(critter);
	return critter;
}

CharacterSkillInformation& BattleField::DefineSkill(const std::string& id, float value) {
	auto& repository = Get<CharacterSkillRepository>();
	const auto tackle = std::ranges::find(repository.skillInformationList, "tackle", &CharacterSkillInformation::id);
	// Copies the record, not the pointer, so tackle itself stays as it is. The data must contain
	// tackle.
	const auto skill = std::make_shared<CharacterSkillInformation>(**tackle);
	skill->id = id;
	skill->statsMask = CharacterStat::None;
	skill->traits = Traits::Neutral;
	skill->range = 10;
	skill->baseValuePerRank = {value};
	// The cooldown is so long that only the test can trigger the skill.
	skill->cooldownPerRank = {1000};
	repository.skillInformationList.push_back(skill);
	repository.Prepare();
	return *skill;
}

IPartyProvider::Party& BattleField::party() { return stagedParty->members; }

void BattleField::Fight(
	const Team& allies, const Team& enemies, const std::string& scenery, const std::string& bossTemplate) {
	// Empties the places of an earlier fight, as fewer allies would leave old ones behind. There
	// must not be more allies than places.
	party() = {};
	std::ranges::copy(allies, party().begin());
	const GameStateOrigin origin = bossTemplate.empty() ? GameStateOrigin::Campaign : GameStateOrigin::Dungeon;
	const Task<> loading = scene->Load({stagedParty.get(), screens, scenery, AssetKey(scenery), origin}, {});
	// Runs at least one frame and goes on until loading has ended; result() then passes on a
	// failure.
	do Step(0);
	while (!loading.isEnded());
	loading.result();
	if (!bossTemplate.empty()) scene->SetCustomBossTemplate(Templates::Get(bossTemplate));

	scene->RestartGameplay();
	scene->nextBattle = std::make_shared<BattleSetup>(enemies);
	if (!PlayUntil([this] { return scene->gameState() == GameState::Battle; }))
		throw TimeoutException("No battle begins");
	Step(0);
}

CharacterWalk& BattleField::FighterOf(const Critter& critter) const {
	for (CharacterWalk* fighter : World::Current().FindAll<CharacterWalk>()) {
		// Compares pointers, so this needs the very object that went into Fight().
		if (fighter->characterHandler() == critter) return *fighter;
	}
	throw ArgumentException("No fighter holds this " + critter->id());
}

void BattleField::Step(double frame) {
	WorkerPool::WaitUntilIdle(10);
	Pass(frame);
}

void BattleField::Wait(double seconds) {
	// Rounds up to whole frames: 0.05 seconds are 1.5 frames and take two. The small deduction
	// keeps a quotient just above 3 from costing a fourth.
	for (int frames = RoundUp(seconds / Frame - 1e-6); frames > 0; --frames) Step();
}

bool BattleField::PlayUntil(const std::function<bool()>& condition, double limitSeconds) {
	// The condition is checked before the first frame, so one that already holds costs no time.
	// With a limit of 120 seconds it gives up after about 3600 frames.
	for (double passed = 0; !condition(); passed += Frame) {
		if (passed >= limitSeconds) return false;
		Step();
	}
	return true;
}

std::string BattleField::Failures() const {
	std::string text;
	for (const std::string& line : engineFailures) text += line + "\n";
	for (const std::string& line : log.lines) {
		// The game's log also holds other lines, so only these two prefixes count. An empty result
		// means no failures.
		if (line.starts_with("error") || line.starts_with("exception")) text += line + "\n";
	}
	return text;
}
