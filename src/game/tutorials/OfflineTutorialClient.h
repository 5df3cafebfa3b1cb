/*
 * Declares a tutorial backend that works on the local save. The same object is also an IClient,
 * whose Initialize obtains the storage that the requests then read and change.
 */
#pragma once

#include "game/requests/BaseResponse.h"
#include "game/requests/IClient.h"
#include "game/tutorials/ITutorialClient.h"
#include "velmora/base/Owned.h"

#include <cstdint>
#include <memory>
#include <string>

namespace critters {

class DataPersistenceService;
class Economy;
class RewardApplier;
class TutorialStorage;

// Stores the progress of tutorials in the save.
class OfflineTutorialClient : public Owned, public ITutorialClient, public IClient {
public:
	OfflineTutorialClient(const Economy& economy, DataPersistenceService& dataService, RewardApplier& rewardApplier)
		: economy(economy), dataService(dataService), rewardApplier(rewardApplier) {}

	Task<> Initialize(CancellationToken cancellation) override;
	Task<BaseResponse<std::int8_t>> GetTutorialProgress(const std::string& tutorialId, CancellationToken) override;
	Task<BaseResponse<bool>> SetTutorialProgress(
		const std::string& tutorialId, std::int8_t step, CancellationToken) override;
	Task<BaseResponse<bool>> SetFarmIntroductionPowerScore(std::int32_t powerScore, CancellationToken) override;
	Task<BaseResponse<>> ClaimEvolutionConsumables(CancellationToken) override;
	void CompleteFtue() override;

private:
	// Needed only to work out the contents of the evolution gift. Like the two references below,
	// it is borrowed and must outlive this client.
	const Economy& economy;
	DataPersistenceService& dataService;
	RewardApplier& rewardApplier;
	// Null until Initialize has loaded it, so requests may only come afterwards.
	std::shared_ptr<TutorialStorage> storage;
};

} // namespace critters
