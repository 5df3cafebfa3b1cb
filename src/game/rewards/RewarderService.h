#pragma once

#include "game/analytics/IVariationAnalytics.h"
#include "game/requests/BaseService.h"

#include <functional>
#include <optional>
#include <vector>

namespace critters {

class CharacterFactory;
class DexService;
class Economy;
class EquipmentService;
class IBrokerWriter;
class IEquipmentsReader;
class IRosterWriter;
class Reward;

// Applies rewards to the caches. The backend applies the same pack to the save.
class IRewarderService {
public:
	using Parameters = IVariationAnalytics::Parameters;

	virtual ~IRewarderService() = default;
	// Does nothing if rewardPack is null. Experience is shared among the given critters, or the party.
	// customAnalyticsSource replaces source in analytics events; analyticsParams are added to the events of all
	// currencies.
	virtual void ApplyRewardPack(const RewardPack* rewardPack, RewardSource source,
		const std::vector<std::string>* party = nullptr, RewardSource customAnalyticsSource = RewardSource::Undefined,
		const Parameters* analyticsParams = nullptr) = 0;
	// The same in two steps, for rewards that are still being animated. The returned function is the second step.
	// Rewards whose result depends on the time are applied immediately, as in the save: currencies that refill,
	// equipment of a set that is nearly full, and experience, which depends on rank, party and level cap. The new
	// experience becomes visible only with the second step.
	virtual std::function<void()> BeginRewardPack(const RewardPack& rewardPack, RewardSource source,
		const std::vector<std::string>* party, std::optional<Parameters> analyticsParams) = 0;
};

class RewarderService : public BaseService, public IRewarderService {
public:
	RewarderService(ServiceContext& context, const Economy& economy, EquipmentService& equipmentService,
		const IEquipmentsReader& equipmentsCache, IRosterWriter& rosterCache, CharacterFactory& characterFactory,
		DexService& dexService, IBrokerWriter& broker)
		: BaseService("RewarderService", context),
		  economy(economy),
		  equipmentService(equipmentService),
		  equipmentsCache(equipmentsCache),
		  rosterCache(rosterCache),
		  characterFactory(characterFactory),
		  dexService(dexService),
		  broker(broker) {}

	void ApplyRewardPack(const RewardPack* rewardPack, RewardSource source,
		const std::vector<std::string>* party = nullptr, RewardSource customAnalyticsSource = RewardSource::Undefined,
		const Parameters* analyticsParams = nullptr) override;
	std::function<void()> BeginRewardPack(const RewardPack& rewardPack, RewardSource source,
		const std::vector<std::string>* party, std::optional<Parameters> analyticsParams) override;

private:
	bool CountsAtOnce(const Reward& reward) const;
	void ApplyUnlessXp(const Reward& reward, RewardSource source, const Parameters* analyticsParams);
	void ApplyEquipment(const Reward& reward, RewardSource source);
	void ApplyCharacter(const Reward& reward, RewardSource source);
	// Returns the unique ids of the critters that gained experience.
	std::vector<std::string> DistributeXp(
		const RewardPack& rewardPack, RewardSource source, const std::vector<std::string>* party);
	void ShowXp(const std::vector<std::string>& uniqueIds);

	const Economy& economy;
	EquipmentService& equipmentService;
	const IEquipmentsReader& equipmentsCache;
	IRosterWriter& rosterCache;
	CharacterFactory& characterFactory;
	DexService& dexService;
	IBrokerWriter& broker;
};

} // namespace critters
