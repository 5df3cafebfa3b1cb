#pragma once

#include "game/campaign/AreaIndex.h"
#include "game/dungeons/DungeonLevelId.h"
#include "game/dungeons/IDungeonReader.h"
#include "game/requests/BaseService.h"
#include "game/rewards/RewardPack.h"
#include "game/roster/IPartyProvider.h"
#include "game/rules/IInitializableFeature.h"
#include "velmora/engine/tasks/Cancellation.h"

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace critters {

class Economy;
class IBrokerWriter;
class IDungeonClient;
class IDungeonWriter;
class IEquipmentsReader;
class IGameplayReader;
class IPlayerCacheReader;
class IRewarderService;
class IRosterReader;
class ITutorialWriter;
struct DungeonEntryFee;
struct DungeonsRepository;

// Runs the dungeons: unlocks them as the campaign progresses, starts runs and handles their outcome. The player must
// hold the entry fee when a run starts, but pays it only when claiming a victory or sweeping. The service also provides
// the party that fights in the run.
class DungeonService : public BaseService, public IPartyProvider, public IInitializableFeature {
public:
	DungeonService(ServiceContext& context, const Economy& economy, IDungeonWriter& dungeonCache,
		const DungeonsRepository& dungeonsRepository, IEquipmentsReader& equipmentsCache, IDungeonClient& client,
		IRewarderService& rewarderService, IRosterReader& rosterCache, IGameplayReader& gameplayCache,
		IPlayerCacheReader& playerCache, ITutorialWriter& tutorialCache, IBrokerWriter& broker);

	void Initialize() override;

	// Starts a run. The party has one unique id per slot; an empty slot has an empty id.
	Task<> PrepareDungeon(std::string dungeonId, std::int32_t dungeonDifficulty, std::int32_t dungeonLevel,
		std::vector<std::string> party, DungeonEntryMode entryMode, CancellationToken cancellation);
	// The player's first victory costs nothing.
	bool isNextRunFree() const;
	void SetSelectedParty(std::vector<std::string> party);
	void SetDungeonResult(bool victory);
	// Pays the entry fee, applies the rewards and opens the next level. Returns the rewards as they were drawn,
	// including equipment that was converted into coins because its set is full. Empty when the game restarts instead.
	std::optional<RewardPack::Rewards> ClaimDungeonVictory();
	void OnDungeonDefeat();
	void LeaveDungeon();
	// Repeats the last cleared level without a fight: pays its fee and applies its rewards. Null when the game
	// restarts instead.
	Task<std::shared_ptr<RewardPack>> SweepDungeon(
		std::string dungeonId, std::vector<std::string> party, CancellationToken cancellation);

	IEventBinder<>& partyChangedBinder() const override { return onPartyChangedEvent; }
	std::shared_ptr<NewCharacterHandler> GetPartyMember(std::int32_t index) const override;
	Party GetParty() override;

private:
	void OnPlayerProgress(const AreaIndex& highestAchievedStage);
	bool CanEnter(const DungeonLevelId& run);
	DungeonEntryFee RunFeeOf(const DungeonLevelId& run) const;
	bool TryPay(const DungeonEntryFee& fee);
	void ApplyRewards(const RewardPack& rewards);
	void OpenNextLevel(const DungeonLevelId& cleared);

	const Economy& economy;
	IDungeonWriter& dungeonCache;
	const DungeonsRepository& dungeonsRepository;
	IEquipmentsReader& equipmentsCache;
	IDungeonClient& client;
	IRewarderService& rewarderService;
	IRosterReader& rosterCache;
	IGameplayReader& gameplayCache;
	IPlayerCacheReader& playerCache;
	ITutorialWriter& tutorialCache;
	IBrokerWriter& broker;
	mutable BindableEvent<> onPartyChangedEvent;
};

} // namespace critters
