#pragma once

#include "game/analytics/IVariationAnalytics.h"
#include "game/requests/BaseService.h"

#include <functional>
#include <optional>
#include <vector>

class CharacterFactory;
class DexService;
class Economy;
class EquipmentService;
class IBrokerWriter;
class IEquipmentsReader;
class IRosterWriter;
class Reward;

// Shows rewards: the same pack that the backend gives to the save goes through here to the caches.
class IRewarderService {
public:
	using Parameters = IVariationAnalytics::Parameters;

	virtual ~IRewarderService() = default;
	// Nothing happens without a pack. Experience is shared over the given critters, or over the party. A custom source
	// takes the place of the other; the parameters travel with everything that reaches the wallet.
	virtual void ApplyRewardPack(const RewardPack* rewardPack, RewardSource source,
		const std::vector<std::string>* party = nullptr, RewardSource customAnalyticsSource = RewardSource::Undefined,
		const Parameters* analyticsParams = nullptr) = 0;
	// The same in two steps, for a pack that is still on its way across the screen; the result is the second step. What
	// would come to something else a moment later counts at once, as it has in the save: experience, which depends on
	// rank, party and level cap (it shows only with the rest), a currency that is refilling, and a relic whose set is
	// nearly full.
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
	// Gives the unique ids of those who gained.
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
