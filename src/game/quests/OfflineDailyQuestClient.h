#pragma once

#include "game/quests/IDailyQuestClient.h"
#include "game/requests/BaseResponse.h"
#include "game/requests/IClient.h"
#include "game/save/storages/QuestsStorage.h"
#include "velmora/base/Owned.h"

#include <memory>
#include <string>
#include <vector>

namespace critters {

class DataPersistenceService;
class IRemoteConfig;
class RewardApplier;
struct QuestId;
struct QuestsConfig;
struct QuestsRepository;

// Runs the daily quests on this device. It draws them, keeps their scores in the save and pays their rewards. Quests
// expire at midnight UTC. A player's first ones are fixed; later ones are drawn at random, each of a different type.
class OfflineDailyQuestClient : public Owned, public IDailyQuestClient, public IClient {
public:
	OfflineDailyQuestClient(const IRemoteConfig& remoteConfig, DataPersistenceService& dataService,
		const QuestsRepository& questsRepository, RewardApplier& rewardApplier)
		: remoteConfig(remoteConfig),
		  dataService(dataService),
		  questsRepository(questsRepository),
		  rewardApplier(rewardApplier) {}

	Task<> Initialize(CancellationToken cancellation) override;
	Task<BaseResponse<std::shared_ptr<QuestsStorage>>> GetQuestsStorage(CancellationToken) override;
	Task<BaseResponse<>> SaveQuestsStorage(std::shared_ptr<QuestsStorage> storage, CancellationToken) override;
	Task<BaseResponse<DateTime>> GetNextRefreshTime(CancellationToken) override;
	Task<BaseResponse<>> SetNextRefreshTime(DateTime time, CancellationToken) override;
	Task<BaseResponse<bool>> GetFinalQuestRewardCollected(CancellationToken) override;
	Task<BaseResponse<ProgressMap>> GetDailyQuestsProgress(CancellationToken) override;
	Task<BaseResponse<>> SetDailyQuestsProgress(ProgressMap progress, CancellationToken) override;
	Task<RewardResponse> CollectDailyQuestReward(const std::string& questId, CancellationToken) override;
	Task<RewardResponse> CollectFinalQuestReward(CancellationToken) override;
	Task<BaseResponse<bool>> IsNewListDue(CancellationToken) override;
	Task<> FetchDailyQuests(CancellationToken) override;

private:
	bool IsNewListDue() const;
	Task<BaseResponse<>> DraftDailyQuests(const QuestsConfig& config);
	std::vector<QuestId> DrawRandomQuests(const QuestsConfig& config) const;
	void Commit(BaseResponse<>& answer);

	const IRemoteConfig& remoteConfig;
	DataPersistenceService& dataService;
	const QuestsRepository& questsRepository;
	RewardApplier& rewardApplier;
	std::shared_ptr<QuestsStorage> questsStorage;
};

} // namespace critters
