#pragma once

#include "game/quests/QuestData.h"
#include "game/requests/BaseService.h"
#include "game/rules/IInitializableFeature.h"
#include "velmora/base/events/BindToken.h"
#include "velmora/base/events/BindableEvent.h"
#include "velmora/base/time/DateTime.h"
#include "velmora/engine/tasks/Cancellation.h"

#include <memory>
#include <utility>
#include <vector>

namespace critters {

class IDailyQuestClient;
class IQuestsWriter;
class IRewarderService;
class RewardPack;
struct QuestsRepository;

// Runs the daily quests. It counts what the player does towards their scores, tells when a reward can be collected, and
// loads new quests at midnight UTC. A score that cannot be stored is logged, and does not restart the game.
class DailyQuestsService : public BaseService, public IInitializableFeature {
public:
	// A copy of each quest's data, with its live progress.
	using Quests = std::vector<std::pair<QuestData, std::shared_ptr<QuestProgress>>>;

	DailyQuestsService(ServiceContext& context, IDailyQuestClient& client, const QuestsRepository& questsRepository,
		IQuestsWriter& questsCache, IRewarderService& rewarder);

	void Initialize() override;

	bool hasClaimableQuests() const;
	DateTime nextRefreshTime() const;
	bool finalQuestRewardCollected() const;
	Quests GetOnGoingQuests() const;
	// Throws ArgumentException when it is not one of the current quests.
	bool IsQuestClaimable(QuestId questId) const;

	// Raised when a quest's score has increased.
	IEventBinder<std::shared_ptr<QuestProgress>>& onQuestUpdated() const { return questUpdated; }
	// Raised with true when a quest is completed, and with false when no reward is left to collect.
	IEventBinder<bool>& notifyClaimableQuest() const { return claimableQuestChanged; }
	// Raised when there are new quests, or when their expiry time has changed.
	IEventBinder<>& notifyQuestsRefreshed() const { return questsRefreshed; }

	// Raised after the rewards of expired quests, which the player had earned but not collected, have been applied.
	IEventBinder<std::shared_ptr<RewardPack>>& onLeftRewardsApplied() const { return leftRewardsApplied; }

	// The caller has checked that the reward is earned; it presents the pack and applies it to the caches. Null when
	// the reward was collected before.
	std::shared_ptr<RewardPack> TryCollectQuest(QuestId questId);
	std::shared_ptr<RewardPack> TryCollectFinalQuest();

	// Adds one point.
	Task<> AddQuestScore(std::shared_ptr<QuestProgress> questProgress, CancellationToken cancellation);
	// Both are for developers.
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

	// Restarts the timer that loads the next quests. When they have expired already, it waits for the given seconds.
	Task<> WaitForNextRefresh(double secondsIfExpired = 0);
	Task<> UpdateQuests(CancellationToken cancellation);
	Task<> ApplyLeftRewards(CancellationToken cancellation);

	IDailyQuestClient& client;
	const QuestsRepository& questsRepository;
	IQuestsWriter& questsCache;
	IRewarderService& rewarder;
	bool initialized = false;
	CancellationSource refreshTokenSource;
	OrderedMap<QuestId, Token> eventBindings; // only of the quests that are not completed
	mutable BindableEvent<std::shared_ptr<QuestProgress>> questUpdated{true};
	mutable BindableEvent<bool> claimableQuestChanged{true};
	mutable BindableEvent<> questsRefreshed;
	mutable BindableEvent<std::shared_ptr<RewardPack>> leftRewardsApplied{true};
};

} // namespace critters
