/*
 * Plays the game day by day: visits with dungeon runs and campaign fights, and hours away in
 * between. PlayUntilBeaten repeats Visit and StayAway, and a visit spends its minutes on dungeons
 * first and on campaign battles after. Battles run inside a flow, which BeginFlow starts and
 * EndFlow disposes of, one at a time. Waiting goes through PlayUntil, which steps the frames and
 * adds the time to secondsPlayed, the measure for visits and boss retries. NoteMilestone turns a
 * fallen boss into a record and resets the counters for the next.
 */
#include "game/pacing/Tamer.h"

#include "game/battle/flows/DefaultGameFlowController.h"
#include "game/battle/flows/DungeonGameFlowController.h"
#include "game/battle/simulation/GameplaySimulator.h"
#include "game/campaign/gameplay/GameplayService.h"
#include "game/campaign/gameplay/IGameplayReader.h"
#include "game/dungeons/DungeonProgress.h"
#include "game/dungeons/DungeonService.h"
#include "game/dungeons/DungeonsRepository.h"
#include "game/equipment/EquipmentHandler.h"
#include "game/events/AppStateChangedEvent.h"
#include "game/features/FeaturesUnlockService.h"
#include "game/player/IPlayerCacheReader.h"
#include "game/requests/IBrokerWriter.h"
#include "game/rules/Defines.h"
#include "velmora/base/text/Format.h"

namespace {

constexpr double FirstVisitMinutes = 60;
constexpr double VisitMinutes = 15;
// With three visits of 15 minutes this makes a day of 24 hours: 6 + 6 + 11.25 + 0.75. The longer
// first visit shifts the later ones by 45 minutes.
constexpr double HoursBetweenVisits[] = {6, 6, 11.25};
// What a person takes to see a defeat, change something and try again.
constexpr double SecondsBetweenBossFights = 120;
// After two lost waves in a row the party goes back so many stages, for so many waves.
constexpr int StagesBack = 4;
constexpr int FarmedWaves = 20;
// All but the campaign's bosses are fought as on a slow device, which takes half the time to compute.
constexpr double LongFrame = 1.0 / 15;
constexpr double LongestBattle = 700;
// A dungeon run that takes longer is given up, and tried again when the party has grown by that factor.
constexpr double LongestDungeonRun = 90;
constexpr double GrowthBeforeRetry = 1.05;

constexpr int StagesOfArea = AreaIndex::LastLevel + 1;
constexpr int StagesOfDifficulty = (AreaIndex::LastArea + 1) * StagesOfArea;

// Counts the stages in one row, steps back and splits the number again, so it can cross into the
// area or difficulty before. If an area had 10 levels, 4 steps back from area 1, level 2 would be
// 12 - 4 = 8: area 0, level 8. It stops at the very first stage.
AreaIndex StageBefore(const AreaIndex& stage, int steps) {
	const int number = std::max(
		stage.difficulty * StagesOfDifficulty + stage.area * StagesOfArea + stage.level - steps, 0);
	return {number / StagesOfDifficulty, number % StagesOfDifficulty / StagesOfArea, number % StagesOfArea};
}

} // namespace

Tamer::~Tamer() { EndFlow(); }

void Tamer::PlayUntilBeaten(AreaIndex lastStage, int lastDay) {
	goal = lastStage;
	// The day is a member, so a second call goes on from the day that the last one reached.
	for (; day <= lastDay; ++day) {
		for (const double hours : HoursBetweenVisits) {
			Visit(secondsPlayed == 0 ? FirstVisitMinutes : VisitMinutes);
			if (isFinished()) return;
			StayAway(hours);
		}
	}
}

bool Tamer::isFinished() const {
	return !restartReason.empty() || (!milestones.empty() && milestones.back().stage >= goal);
}

AreaIndex Tamer::highestStage() { return Get<IPlayerCacheReader>().highestAchievedStage(); }

void Tamer::Visit(double minutes) {
	// Dungeon runs use up the same minutes, so the campaign gets what they leave.
	const double end = secondsPlayed + minutes * 60;
	eggsLeft = EggsOfVisit;
	CollectTimeAway();
	CareForParty();
	if (neglected != Habit::Dungeons) RunDungeons();
	PlayCampaign(end);
	CareForParty();
	std::erase_if(log.lines, [](const std::string& line) { return !line.starts_with("e"); });
	screens->shown.clear();
}

void Tamer::StayAway(double hours) {
	// The pause must come before the hours pass and the focus after them, so that they count as
	// time away. They are not added to secondsPlayed.
	AppStateChangedEvent::Trigger(ApplicationState::Paused);
	clock.Pass(hours * 3600);
	AppStateChangedEvent::Trigger(ApplicationState::Focused);
	// Bells and keys are counted once a second.
	Wait(2);
}

// Tries the next level with each key, and sweeps with those that are left after a defeat.
void Tamer::RunDungeons() {
	for (const auto& dungeon : Get<DungeonsRepository>().dungeonConfigs) {
		const auto progress = [&] { return Get<IDungeonReader>().GetDungeonProgress(dungeon->id); };
		const auto hasKey = [&] { return Get<IBrokerWriter>().Has(dungeon->entryFeeType, 1); };
		if (!progress() || !progress()->unlocked) continue;
		// A dungeon not tried yet starts at 0, so it is tried at once. A defeat at power 1000 asks
		// for 1050, which ends the loop until the party has grown, even in a later visit.
		double& powerWanted = powerForDungeon[dungeon->id];
		while (hasKey() && PartyPower() >= powerWanted) {
			if (!WinDungeonRun(dungeon->id, progress()->currentLevel)) powerWanted = PartyPower() * GrowthBeforeRetry;
		}
		while (hasKey() && progress()->lastClearedLevel() >= 0)
			Get<DungeonService>().SweepDungeon(dungeon->id, MemberIds(), {}).result();
	}
	CareForParty();
}

bool Tamer::WinDungeonRun(const std::string& id, int level) {
	DungeonService& dungeons = Get<DungeonService>();
	IGameplayReader& gameplay = Get<IGameplayReader>();
	Await(dungeons.PrepareDungeon(id, 0, level, MemberIds(), DungeonEntryMode::GameMode, {}));
	std::optional<bool> isWon;
	Disposables bindings;
	bindings.Add({gameplay.onVictoryBinder().Bind([&](BattleType type) {
					  if (type == BattleType::Boss) isWon = true;
				  }),
		gameplay.onDefeatBinder().Bind([&](BattleType type) {
			if (type != BattleType::None) isWon = false;
		})});
	// Drops what the binders may have reported while they were being bound; just this run counts.
	isWon.reset();
	BeginFlow(battleScope->Create<DungeonGameFlowController>(dungeons, screens, screens));
	// A run out of time counts as lost, so isWon has a value from here on.
	if (!PlayUntil([&] { return isWon.has_value(); }, LongestDungeonRun, LongFrame)) isWon = false;
	bindings.Dispose();
	// The reward is claimed while the flow still stands, and the dungeon is left after the flow
	// has ended.
	if (*isWon) dungeons.ClaimDungeonVictory();
	EndFlow();
	dungeons.LeaveDungeon();
	return *isWon;
}

// The time is looked at between battles, so the last one may run past the end.
void Tamer::PlayCampaign(double untilSeconds) {
	BeginFlow(battleScope->Create<DefaultGameFlowController>(screens, screens, screens));
	while (secondsPlayed < untilSeconds && !isFinished()) FightOneBattle();
	EndFlow();
	Get<GameplayService>().DisposeDefaultGameFlowController();
}

void Tamer::FightOneBattle() {
	if (!PlayUntil([this] { return scene->gameState() == GameState::Battle; }, LongestBattle, LongFrame))
		throw TimeoutException("No battle begins in " + highestStage().ToAnalyticsString());
	// Catches a boss reward that was shown while waiting for this battle.
	NoteMilestone();
	const bool isBoss = flow->enemies().at(0)->isBoss;
	const Traits enemyTraits = flow->enemies().at(0)->traits();
	KeepLoaded(flow->enemies());
	const int defeatsBefore = defeats;
	if (!PlayUntil(
			[this] { return scene->gameState() != GameState::Battle; }, LongestBattle, isBoss ? Frame : LongFrame))
		throw TimeoutException("A battle never ends in " + highestStage().ToAnalyticsString());

	const bool isLost = defeats > defeatsBefore;
	if (scene->gameState() == GameState::Capturing) AnswerWildCritter();
	if (isLost && isBoss) {
		++lostBossFights;
		fearedTraits = enemyTraits;
		nextBossFight = secondsPlayed + SecondsBetweenBossFights;
	}
	if (isBoss && !isLost) return NoteMilestone();
	if (!isBoss) {
		lostWaves += isLost;
		// Each further loss in a row sets the count to 20 again, and ChooseNextFight then goes
		// back four more stages. Boss fights leave this alone.
		if (isLost && wasLastWaveLost) wavesLeftToFarm = FarmedWaves;
		wasLastWaveLost = isLost;
	}
	if (isLost || victories % 4 == 0 || day == 1) CareForParty();
	ChooseNextFight();
}

void Tamer::AnswerWildCritter() {
	MakeRoom();
	if (!HasRoom() || !Get<IBrokerWriter>().Has(ItemType::TamingCharm, 1)) return flow->SkipCapture();
	const auto addToRoster = Get<GameplayService>().CaptureCritter();
	Await(flow->TriggerCapture({}));
	if (addToRoster) addToRoster();
}

void Tamer::ChooseNextFight() {
	const IPlayerCacheReader& player = Get<IPlayerCacheReader>();
	// The count is at its full value just after a defeat has set it, as the next step lowers it in
	// the same call. So the stage is selected once: 20 becomes 19 now, and the nineteenth call
	// after this one reaches 0 and returns to the highest stage.
	if (wavesLeftToFarm == FarmedWaves)
		Get<GameplayService>().SelectStage(StageBefore(player.currentStage(), StagesBack), {}).Forget();
	if (wavesLeftToFarm > 0 && --wavesLeftToFarm > 0) return;
	if (!player.IsInHighestAchievedStage())
		Get<GameplayService>().SelectStage(highestStage(), {}).Forget();
	else if (player.isLatestStageComplete() && secondsPlayed >= nextBossFight)
		flow->TriggerBossFight();
}

// The last stage has none after it, so its boss is known to have fallen by the reward alone.
void Tamer::NoteMilestone() {
	// Erasing the name makes a reward count once, though this is called both before and after a
	// boss fight.
	if (std::erase(screens->shown, "BattleBossReward") == 0) return;
	// Maturity reaches MaxCritterRank + 1 just at the highest rank with all levels done.
	const bool canGrow = std::ranges::any_of(
		Members(), [](const Critter& member) { return Maturity(member) < Defines::MaxCritterRank + 1; });
	milestones.push_back({frontier, day, secondsPlayed / 60, (clock.now - frontierReached).totalDays(),
		std::exchange(lostBossFights, 0), std::exchange(lostWaves, 0), PartyPower(), canGrow, DescribeParty()});
	novelties.push_back(secondsPlayed / 60);
	frontier.Next();
	frontierReached = clock.now;
	// The traits of the next boss stay unknown until it wins a fight.
	fearedTraits = {};
	if (onMilestone) onMilestone(milestones.back());
}

std::string Tamer::DescribeParty() {
	std::string text;
	double relics = 0, relicRanks = 0, upgrades = 0, skills = 0, skillRanks = 0;
	for (const Critter& member : Members()) {
		// Levels count from 0 inside, so rank 3 at level 6 reads 3.07 after the first letter of
		// the role.
		text += Format("{0}{1}.{2:00} ", NameOf(member->role()).substr(0, 1), int{member->rank()}, member->level() + 1);
		for (const auto& [slot, relic] : member->equipment()) {
			if (!relic) continue;
			++relics;
			relicRanks += relic->equipmentInstance()->rank();
			upgrades += relic->equipmentInstance()->level();
		}
		for (const auto& skill : member->skills()) {
			++skills;
			// An empty skill place counts as rank 0 and lowers the mean, while an empty relic slot
			// is left out of its mean.
			skillRanks += skill ? skill->skillRank() : 0;
		}
	}
	relics = std::max(relics, 1.0);
	return text +
		Format("relics {0:0.0}+{1:0.0}, skills {2:0.0}", relicRanks / relics, upgrades / relics, skillRanks / skills);
}

double Tamer::PartyPower() {
	double power = 0;
	for (const Critter& member : Members()) power += member->powerScore().value();
	return power;
}

void Tamer::BeginFlow(std::shared_ptr<IGameFlowController> next) {
	// The flow before must have been ended, as this replaces it without a Dispose.
	flow = std::move(next);
	Await(flow->Prepare(scene));
	flow->Start();
}

void Tamer::EndFlow() {
	if (!flow) return;
	// The member is emptied first, so a second call, such as the destructor's, does nothing.
	std::exchange(flow, nullptr)->Dispose();
	ClearField();
}

void Tamer::Await(const Task<>& task) {
	if (!PlayUntil([&] { return task.isEnded(); }, LongestBattle)) throw TimeoutException("A request never ends");
	task.result();
}

bool Tamer::PlayUntil(const std::function<bool()>& condition, double limitSeconds, double frame) {
	GameplaySimulator::SetSpeed(Get<FeaturesUnlockService>().IsFeatureUnlocked(FeatureType::SpeedButton) ? 2 : 1);
	const DateTime start = clock.now;
	const auto secondsPassed = [&] { return (clock.now - start).totalSeconds(); };
	while (!condition() && secondsPassed() < limitSeconds) Step(frame);
	// The condition is tested before each frame, so one that already holds costs no time. The
	// limit may be passed by one frame.
	secondsPlayed += secondsPassed();
	// Asked again, as the condition may have come true with the very frame that reached the limit.
	return condition();
}
