#include "game/campaign/gameplay/GameplayCache.h"

#include "game/battle/DefaultBattle.h"
#include "velmora/base/Exception.h"
#include "velmora/engine/Time.h"

#include <utility>

namespace critters {

namespace {
constexpr double LongestHold = 300; // seconds
} // namespace

GameplayCache::GameplayCache() {
	DisposeWithCache(partyLocked, autoCapture, gameMode, battleTimer, onTransition, onGameplayReset);
	DisposeWithCache(onBattleSetup, onBattleStart, onVictory, onDefeat);
	DisposeWithCache(captureModeEntered, captureModeExited, captureModePaused, captureSkipped);
}

void GameplayCache::Dispose() {
	// Breaks a reference cycle: the flow controller may hold this cache.
	flowController = nullptr;
	BaseCache::Dispose();
}

std::vector<std::string> GameplayCache::GetBattleIds() const {
	std::vector<std::string> ids;
	for (const auto& battle : battles) ids.push_back(battle->battleId);
	return ids;
}

std::shared_ptr<DefaultBattle> GameplayCache::GetBattle() const {
	if (fightingBoss) return bossBattle;
	return battles.empty() ? nullptr : battles.front();
}

void GameplayCache::TriggerBattleStart(BattleType battleType) {
	SetBattleState(BattleType::None, BattleType::None, battleType);
}

void GameplayCache::TriggerVictory(BattleType battleType) {
	SetBattleState(battleType, BattleType::None, BattleType::None);
}

void GameplayCache::TriggerDefeat(BattleType battleType) {
	SetBattleState(BattleType::None, battleType, BattleType::None);
}

void GameplayCache::SetBattleState(BattleType won, BattleType lost, BattleType running) {
	onVictory.Set(won);
	onDefeat.Set(lost);
	onBattleStart.Set(running);
}

void GameplayCache::SetCache(const Battles& newBattles, std::shared_ptr<DefaultBattle> newBossBattle) {
	battles.assign(newBattles.begin(), newBattles.end());
	bossBattle = std::move(newBossBattle);
}

void GameplayCache::AddBattles(const Battles& newBattles) {
	battles.insert(battles.end(), newBattles.begin(), newBattles.end());
}

void GameplayCache::ClearBattles() {
	battles.clear();
	fightingBoss = false;
}

std::shared_ptr<DefaultBattle> GameplayCache::StartBossBattle() {
	LockPartyManagement();
	fightingBoss = true;
	return bossBattle;
}

std::shared_ptr<DefaultBattle> GameplayCache::DequeueBattle() {
	std::shared_ptr<DefaultBattle> battle = GetBattle();
	const bool wasBoss = std::exchange(fightingBoss, false);
	if (!battle) throw InvalidOperationException("The queue of battles is empty");
	if (!wasBoss) battles.pop_front();
	return battle;
}

double GameplayCache::captureTimeStep() const {
	const bool isHeld = captureTimeHolds > 0 && Clock().gameTime < captureTimeHoldEnd;
	return isHeld ? 0 : Clock().frameTime;
}

Token GameplayCache::HoldCaptureTime() {
	++captureTimeHolds;
	captureTimeHoldEnd = Clock().gameTime + LongestHold;
	return MakeToken([weak = WeakFrom(this)] {
		if (const auto cache = weak.lock()) --cache->captureTimeHolds;
	});
}

void GameplayCache::SetDefaultGameFlowController(std::shared_ptr<IGameFlowController> controller) {
	flowController = std::move(controller);
}

} // namespace critters
