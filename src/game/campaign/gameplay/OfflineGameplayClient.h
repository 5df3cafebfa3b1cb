#pragma once

#include "game/campaign/AreaIndex.h"
#include "game/campaign/gameplay/IGameplayClient.h"
#include "game/requests/BaseResponse.h"
#include "game/requests/IClient.h"
#include "game/rules/RewardSource.h"
#include "velmora/base/Owned.h"
#include "velmora/base/collections/OrderedMap.h"

#include <memory>
#include <string>
#include <vector>

namespace critters {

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

// The campaign's backend, which works on the save. It remembers each issued battle together with its rewards, and
// applies them when the battle is won. Issued battles are not saved.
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
	// For the result of a battle, so its scripted critter counts as met. If the battle was not issued or is already
	// over, sets the answer to "not found" and returns null.
	std::shared_ptr<DefaultBattle> FindBattle(
		const std::string& battleId, BaseResponse<>& answer, const Refusal& refuse);
	// Saves, and answers with the progress.
	template<class Response>
	void Commit(Response& answer);

	RewardSource SourceOfRewards(const AreaIndex& stage) const;
	void IncreasePlayerProgress(const DefaultBattle& battle);
	void DecreasePlayerProgress(const DefaultBattle& battle);
	// Takes the charm and adds the critter to the roster. Returns an empty text, or the reason for a failure.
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

} // namespace critters
