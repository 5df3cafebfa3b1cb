/*
 * Credits coins, experience and equipment for the time between the saved lastPlayed and now, and
 * hands them out on collection. Initialize loads the storages that the other steps work on, then
 * starts a frame loop that moves lastPlayed forward during play. A gap therefore opens only while
 * the loop is not noting time. EvaluateAfkTime closes that gap at startup and again whenever the
 * rewards are requested, and what it credits stays pending in the inventory storage until
 * CollectAfkRewards empties it.
 */
#include "game/afk/OfflineAfkClient.h"

#include "game/campaign/AreaData.h"
#include "game/campaign/AreaIndex.h"
#include "game/campaign/AreasManager.h"
#include "game/campaign/DifficultyManager.h"
#include "game/critters/CharacterInstance.h"
#include "game/data/Economy.h"
#include "game/equipment/EquipmentFactory.h"
#include "game/logging/AppLogger.h"
#include "game/requests/Answer.h"
#include "game/rewards/RewardApplier.h"
#include "game/rewards/RewardsFactory.h"
#include "game/rules/AppDateTime.h"
#include "game/rules/RewardSource.h"
#include "game/save/DataPersistenceService.h"
#include "game/save/storages/PlayerStorage.h"
#include "game/save/storages/TutorialStorage.h"
#include "velmora/base/Exception.h"
#include "velmora/base/collections/OrderedSet.h"
#include "velmora/base/text/Format.h"
#include "velmora/base/text/Numbers.h"
#include "velmora/base/time/DateTime.h"
#include "velmora/base/time/TimeSpan.h"
#include "velmora/engine/device/Preferences.h"
#include "velmora/engine/tasks/Cancellation.h"
#include "velmora/engine/tasks/Task.h"
#include "velmora/engine/tasks/Waits.h"

#include <algorithm>
#include <utility>

namespace critters {

namespace {

constexpr float SecondsPerHour = 3600;
// In seconds. The time is saved at least so often, also if nothing else changes.
constexpr double LongestUnsaved = 60;
// That one absence brings, whatever the data say. Time beyond that is lost.
constexpr int MaximumRelics = 1000;
// With this many pieces owned or waiting to be collected, further ones are sold at once.
constexpr std::size_t RelicLimit = 30;

// Where older versions kept the time at which the player left.
DateTime ReadQuitTime() {
	std::int64_t ticks = 0;
	// The range is checked before the conversion. Text that is no valid date lets the absence
	// start now instead of at an arbitrary time.
	if (!TryParse(Preferences::Current().GetText("afk_quit_time_in_ticks"), ticks) || ticks < 0 ||
		ticks > DateTime::MaxValue.ticks())
		return AppDateTime::UtcNow();
	return DateTime::FromTicks(ticks, DateTimeKind::Utc);
}

// Calculated in single precision, as the balance data are.
std::int64_t Earned(double seconds, float perHour, float multiplier) {
	const float perSecond = multiplier * (perHour / SecondsPerHour);
	// The fraction is dropped and not carried over: at 0.5 per second, 5 seconds bring 2.
	return CutToWhole<std::int64_t>(seconds * perSecond);
}

// This backend reports every failure as a refusal.
template<class Response, class Work>
Task<Response> AnswerOrRefuse(const Work& work) {
	Response answer = Answer<Response>(work).result();
	if (answer.error()) answer.code = AnswerCode::Refused;
	return Finished(std::move(answer));
}

} // namespace

Task<> OfflineAfkClient::Initialize(CancellationToken cancellation) {
	co_await dataService.UntilReady(cancellation);
	playerStorage = dataService.Load<PlayerStorage>();
	inventoryStorage = dataService.Load<InventoryStorage>();
	tutorialStorage = dataService.Load<TutorialStorage>();
	applicationPauseListener = AppStateChangedEvent::Bind(this, &OfflineAfkClient::OnAppStateChanged);
	// The default date means that this save has never noted a time. Once one is set, the old
	// preference is no longer read.
	if (inventoryStorage->lastPlayed == DateTime()) inventoryStorage->lastPlayed = ReadQuitTime();
	// This must precede the evaluation, which closes the absence again. In the reverse order an
	// absence already credited would be reopened.
	Return();
	EvaluateAfkTime();
	// The loop runs until it is cancelled, so awaiting it here would keep Initialize from
	// completing.
	NotePlaying(cancellation).Forget();
}

void OfflineAfkClient::Dispose() {
	if (applicationPauseListener) applicationPauseListener->Dispose();
}

void OfflineAfkClient::OnAppStateChanged(ApplicationState state) {
	if (state == ApplicationState::Focused) return Return();
	// The last moment of play must be noted before the flag is cleared, because NoteTime does
	// nothing once isPlaying is false.
	NoteTime();
	isPlaying = false;
}

void OfflineAfkClient::Return() {
	isPlaying = isAbsenceOpen_ = true;
	// Without the restart, the time in the background would count as played in the next NoteTime.
	sinceNote.Restart();
}

// In every frame, so that whatever is written or published tells until when it was played.
Task<> OfflineAfkClient::NotePlaying(CancellationToken cancellation) {
	Stopwatch sinceSave;
	while (true) {
		co_await NextLateUpdate(cancellation);
		if (!isPlaying) continue;
		NoteTime();
		if (sinceSave.seconds() < LongestUnsaved) continue;
		sinceSave.Restart();
		dataService.Save();
	}
}

// With the absence still open, lastPlayed advances by the time played only. Someone who left at
// 10:00, came back at 12:00 and played 5 minutes has 10:05 noted, so a clock that becomes
// available at 12:05 still measures 2 hours.
void OfflineAfkClient::NoteTime() {
	if (!isPlaying) return;
	DateTime& lastPlayed = inventoryStorage->lastPlayed;
	// An absence that no clock could measure yet goes on, less what is played.
	lastPlayed = isAbsenceOpen_ ? lastPlayed.AddSeconds(sinceNote.seconds()) : AppDateTime::UtcNow();
	sinceNote.Restart();
}

void OfflineAfkClient::EvaluateAfkTime() {
	// Without a trusted clock the absence stays open, and a later call can still credit it in
	// full.
	if (!AppDateTime::isTrusted()) return;
	const DateTime now = AppDateTime::UtcNow();
	// A clock that lies behind lastPlayed gives 0 instead of a negative time.
	const double secondsAway = std::clamp((now - inventoryStorage->lastPlayed).totalSeconds(), 0.0, MaximumSeconds);
	// Moved forward before the tutorial check, so that time away during the tutorial is not
	// credited afterwards, and no gap is counted twice.
	inventoryStorage->lastPlayed = now;
	isAbsenceOpen_ = false;
	if (!tutorialStorage->ftueCompleted) return;
	Credit(secondsAway, playerStorage->currentStage);
	dataService.Save();
}

void OfflineAfkClient::Credit(double secondsAway, const AreaIndex& stage) {
	const AreaData& area = areasManager.GetAreaData(stage);
	// The limit applies to each evaluation, not to this sum: two absences of 5 hours add up to 8
	// hours.
	inventoryStorage->totalAfkSeconds += secondsAway;
	AddFarmItem(
		ItemType::SoftCurrency, Earned(secondsAway, area.coinsPerHourAfk, difficultyManager.GetCoinsMultiplier(stage)));
	AddFarmItem(ItemType::Xp, Earned(secondsAway, area.xpPerHourAfk, difficultyManager.GetXpMultiplier(stage)));
	CreditRelics(secondsAway, stage, area.gearPerHourAfk);
}

void OfflineAfkClient::CreditRelics(double secondsAway, const AreaIndex& stage, float relicsPerHour) {
	double& pending = inventoryStorage->accumulatedAfkSeconds;
	pending += secondsAway;
	// At 0.5 pieces per hour the interval is 7200 seconds. A pending time of 15000 seconds then
	// gives two pieces and leaves 600 for the next absence. A rate of 0 makes the interval
	// infinite, so time adds up without a piece.
	const float interval = SecondsPerHour / relicsPerHour;
	if (interval > 0) pending = std::min(pending, MaximumRelics * static_cast<double>(interval));
	for (; interval > 0 && pending > interval; pending -= interval) {
		const auto relic = equipmentFactory.CreateEquipmentInstanceForArea(stage, RewardSource::Afk);
		// The piece is created even when there is no room, since its sale price depends on its
		// rank.
		if (inventoryStorage->farmEquipments.size() + inventoryStorage->equipments.size() >= RelicLimit)
			AddFarmItem(ItemType::SoftCurrency, economy.EquipmentSellPrice(relic->rank()));
		else
			inventoryStorage->farmEquipments.TryAdd(relic->uniqueId(), relic);
	}
}

void OfflineAfkClient::AddFarmItem(ItemType type, std::int64_t amount) {
	std::int64_t& pending = inventoryStorage->farmItems[type];
	pending = SafeAdd(pending, amount);
}

Task<BaseResponse<std::shared_ptr<InventoryStorage>>> OfflineAfkClient::GetAfkRewards(CancellationToken) {
	return AnswerOrRefuse<BaseResponse<std::shared_ptr<InventoryStorage>>>([&](auto& answer) {
		// Evaluated first, so that the answer includes an absence that could not be measured at
		// startup.
		EvaluateAfkTime();
		if (inventoryStorage->totalAfkSeconds > MinimumSeconds) return answer.Succeed(inventoryStorage);
		AppLogger::Warn(Format("Not enough AFK time to collect rewards: {0} seconds (minimum 120)",
							inventoryStorage->totalAfkSeconds),
			"GetAfkRewards");
		// Too little time is a success without rewards, not a refusal. The seconds stay and count
		// towards the next request.
		answer.Succeed(nullptr);
	});
}

Task<BaseResponse<std::shared_ptr<RewardPack>>> OfflineAfkClient::CollectAfkRewards(
	const OrderedSet<std::string>& itemsToSell, CancellationToken) {
	return AnswerOrRefuse<BaseResponse<std::shared_ptr<RewardPack>>>([&](auto& answer) {
		InventoryStorage& inventory = *inventoryStorage;
		std::int64_t& softCurrency = inventory.farmItems.At(ItemType::SoftCurrency);
		std::int64_t& xp = inventory.farmItems.At(ItemType::Xp);
		std::vector<std::string> relicIds;
		for (const auto& [uniqueId, relic] : inventory.farmEquipments) relicIds.push_back(uniqueId);
		const auto findRelic = [&inventory](
								   const std::string& uniqueId) { return inventory.farmEquipments.At(uniqueId); };
		// Built before anything is emptied, since findRelic looks the pieces up in farmEquipments.
		// An exception here leaves the pending rewards as they were.
		const auto pack = rewardsFactory.CreateAfkRewards(softCurrency, xp, relicIds, findRelic, itemsToSell);

		softCurrency = 0;
		xp = 0;
		inventory.farmEquipments.Clear();
		// The time already counted towards the next piece of equipment is kept.
		inventory.totalAfkSeconds = 0;
		rewardApplier.ApplyRewards(*pack, RewardSource::Afk);
		// Saved after both steps, so that the emptied rewards and the applied ones are written
		// together.
		dataService.Save();
		answer.Succeed(pack);
	});
}

} // namespace critters
