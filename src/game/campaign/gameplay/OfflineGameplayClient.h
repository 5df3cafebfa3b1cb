#pragma once

#include "base/Owned.h"
#include "base/collections/OrderedMap.h"
#include "game/campaign/AreaIndex.h"
#include "game/campaign/gameplay/IGameplayClient.h"
#include "game/requests/BaseResponse.h"
#include "game/requests/IClient.h"
#include "game/rules/RewardSource.h"

#include <memory>
#include <string>
#include <vector>

class AreasManager;
class BackendBroker;
class BattleGenerator;
class CharacterInstance;
class CharacterRepository;
class CritterDexStorage;
class DataPersistenceService;
class Economy;
class IProgressHandler;
class PlayerStorage;
class Refusal;
class RewardApplier;
class RosterStorage;
class TutorialStorage;
struct DefaultBattle;
struct StageProgress;

// The campaign's backend on the save. It remembers each battle that it hands out with the rewards drawn for it, and
// pays those when the battle is won. A restart forgets them all.
class OfflineGameplayClient : public Owned, public IGameplayClient, public IClient {
public:
	OfflineGameplayClient(const Economy& economy, const AreasManager& areasManager, DataPersistenceService& dataService,
		BattleGenerator& generator, const CharacterRepository& characterRepository, BackendBroker& backendBroker,
		RewardApplier& rewardApplier, std::vector<std::shared_ptr<IProgressHandler>> progressHandlers)
		: economy(economy),
		  areasManager(areasManager),
		  dataService(dataService),
		  generator(generator),
		  characterRepository(characterRepository),
		  backendBroker(backendBroker),
		  rewardApplier(rewardApplier),
		  progressHandlers(std::move(progressHandlers)) {}

	Task<> Initialize(CancellationToken cancellation) override;
	Task<AreaBattlesResponse> FetchAreaBattles(CancellationToken) override;
	Task<BaseResponse<BattleBatch>> FetchBattleBatch(CancellationToken) override;
	Task<BattleResponse> WinBattle(const std::string& battleId, CancellationToken) override;
	Task<BattleResponse> LoseBattle(const std::string& battleId, CancellationToken) override;
	Task<BaseResponse<>> SkipBattles(const std::vector<std::string>& battleIds, CancellationToken) override;
	Task<BaseResponse<std::string>> CaptureCritter(const std::string& battleId, CancellationToken) override;
	Task<ResetProgressResponse> ResetProgress(CancellationToken) override;
	Task<BaseResponse<>> SetSelectedStage(const AreaIndex& stage, CancellationToken) override;

private:
	StageProgress savedProgress() const;
	BattleBatch HandOutBatch();
	void GenerateAreaBattles(AreaBattlesResponse& answer);
	// Null, with the answer set to "not found", when it was not handed out or is over.
	std::shared_ptr<DefaultBattle> FindBattle(
		const std::string& battleId, BaseResponse<>& answer, const Refusal& refuse);
	// Saves, and answers with the progress.
	template<class Response>
	void Commit(Response& answer);

	RewardSource SourceOfRewards(const AreaIndex& stage) const;
	void IncreasePlayerProgress(const DefaultBattle& battle);
	void DecreasePlayerProgress(const DefaultBattle& battle);
	// Empty when the critter is in the roster and paid for; else why it is not.
	std::string TryTame(const CharacterInstance& critter);

	const Economy& economy;
	const AreasManager& areasManager;
	DataPersistenceService& dataService;
	BattleGenerator& generator;
	const CharacterRepository& characterRepository;
	BackendBroker& backendBroker;
	RewardApplier& rewardApplier;
	const std::vector<std::shared_ptr<IProgressHandler>> progressHandlers;

	std::shared_ptr<PlayerStorage> playerStorage;
	std::shared_ptr<TutorialStorage> tutorialStorage;
	std::shared_ptr<RosterStorage> rosterStorage;
	std::shared_ptr<CritterDexStorage> dexStorage;
	OrderedMap<std::string, std::shared_ptr<DefaultBattle>> battles; // by id
};
