#pragma once

#include "game/analytics/IVariationAnalytics.h"
#include "game/requests/BaseService.h"

#include <vector>

class CharacterFactory;
class DexService;
class Economy;
class EquipmentService;
class IBrokerWriter;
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
};

class RewarderService : public BaseService, public IRewarderService {
public:
	RewarderService(ServiceContext& context, const Economy& economy, EquipmentService& equipmentService,
		IRosterWriter& rosterCache, CharacterFactory& characterFactory, DexService& dexService, IBrokerWriter& broker)
		: BaseService("RewarderService", context),
		  economy(economy),
		  equipmentService(equipmentService),
		  rosterCache(rosterCache),
		  characterFactory(characterFactory),
		  dexService(dexService),
		  broker(broker) {}

	void ApplyRewardPack(const RewardPack* rewardPack, RewardSource source,
		const std::vector<std::string>* party = nullptr, RewardSource customAnalyticsSource = RewardSource::Undefined,
		const Parameters* analyticsParams = nullptr) override;

private:
	void ApplyEquipment(const Reward& reward, RewardSource source);
	void ApplyCharacter(const Reward& reward, RewardSource source);
	void DistributeXp(std::int64_t xp, RewardSource source, const std::vector<std::string>* party);

	const Economy& economy;
	EquipmentService& equipmentService;
	IRosterWriter& rosterCache;
	CharacterFactory& characterFactory;
	DexService& dexService;
	IBrokerWriter& broker;
};
