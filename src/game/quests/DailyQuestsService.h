#pragma once

#include "base/events/BindToken.h"
#include "base/events/BindableEvent.h"
#include "base/time/DateTime.h"
#include "engine/tasks/Cancellation.h"
#include "game/quests/QuestData.h"
#include "game/requests/BaseService.h"
#include "game/rules/IInitializableFeature.h"

#include <memory>
#include <utility>
#include <vector>

class IDailyQuestClient;
class IQuestsWriter;
class RewardPack;
struct QuestsRepository;

// Runs the daily quests: counts what the player does into their scores, says when one can be collected, and loads the
// new list at midnight UTC. A score that the backend does not store is logged and never restarts the game.
class DailyQuestsService : public BaseService, public IInitializableFeature {
public:
	// A copy of what is asked and paid, with the live progress.
	using Quests = std::vector<std::pair<QuestData, std::shared_ptr<QuestProgress>>>;

	DailyQuestsService(ServiceContext& context, IDailyQuestClient& client, const QuestsRepository& questsRepository,
		IQuestsWriter& questsCache);

	void Initialize() override;

	bool hasClaimableQuests() const;
	DateTime nextRefreshTime() const;
	bool finalQuestRewardCollected() const;
	Quests GetOnGoingQuests() const;
	// Throws ArgumentException for a quest that is not on the list.
	bool IsQuestClaimable(QuestId questId) const;

	// A score went up.
	IEventBinder<std::shared_ptr<QuestProgress>>& onQuestUpdated() const { return questUpdated; }
	// A quest reached its target, or the last such one was collected.
	IEventBinder<bool>& notifyClaimableQuest() const { return claimableQuestChanged; }
	// There is a new list, or its end was moved.
	IEventBinder<>& notifyQuestsRefreshed() const { return questsRefreshed; }

	// The caller has checked that the reward is earned, and presents the pack and applies it to the caches. Null when
	// it was collected before.
	std::shared_ptr<RewardPack> TryCollectQuest(QuestId questId);
	std::shared_ptr<RewardPack> TryCollectFinalQuest();

	// Adds one point.
	Task<> AddQuestScore(std::shared_ptr<QuestProgress> questProgress, CancellationToken cancellation);
	// For developers.
	Task<> SetToRefreshInTen(CancellationToken cancellation);
	Task<> CompleteNextQuest(CancellationToken cancellation);

	void Dispose() override;

private:
	const QuestData& DataOf(const QuestProgress& progress) const;
	bool IsComplete(const QuestProgress& progress) const;
	void EvaluateClaimableQuests();
	void SetupQuestTriggers();
	void UnbindEvents();
	Task<bool> StoreScore(std::shared_ptr<QuestProgress> questProgress, CancellationToken cancellation);
	Task<> ScoreLogin(CancellationToken cancellation);

	// Replaces the running wait. A list that has expired already is replaced after so many seconds.
	Task<> WaitForNextRefresh(double secondsIfExpired = 0);
	Task<> UpdateQuests(CancellationToken cancellation);

	IDailyQuestClient& client;
	const QuestsRepository& questsRepository;
	IQuestsWriter& questsCache;
	bool initialized = false;
	CancellationSource refreshTokenSource;
	OrderedMap<QuestId, Token> eventBindings; // of the quests that are not complete yet
	mutable BindableEvent<std::shared_ptr<QuestProgress>> questUpdated{true};
	mutable BindableEvent<bool> claimableQuestChanged{true};
	mutable BindableEvent<> questsRefreshed;
};
