#include "game/rewards/RewarderService.h"

#include "base/text/Format.h"
#include "game/analytics/Analytics.h"
#include "game/critters/CharacterFactory.h"
#include "game/critters/NewCharacterHandler.h"
#include "game/dex/DexService.h"
#include "game/equipment/EquipmentService.h"
#include "game/logging/AppLogger.h"
#include "game/requests/IBrokerWriter.h"
#include "game/rewards/RewardPack.h"
#include "game/rewards/RewardsHelper.h"
#include "game/roster/IRosterWriter.h"

void RewarderService::ApplyRewardPack(const RewardPack* rewardPack, RewardSource source,
	const std::vector<std::string>* party, RewardSource customAnalyticsSource, const Parameters* analyticsParams) {
	if (!rewardPack) return;
	if (customAnalyticsSource != RewardSource::Undefined) source = customAnalyticsSource;
	std::int64_t xp = 0;
	for (const auto& reward : rewardPack->list()) {
		if (!reward) continue;
		if (reward->rewardType == RewardType::Equipment) ApplyEquipment(*reward, source);
		if (reward->rewardType == RewardType::Character) ApplyCharacter(*reward, source);
		if (reward->rewardType != RewardType::Item) continue;
		const ItemType type = reward->ParseAsItemType();
		if (type == ItemType::Xp) {
			xp += reward->rewardAmount;
			continue;
		}
		broker.Add(type, reward->rewardAmount, source, analyticsParams);
		AppLogger::BreadCrumb(
			Format("[Client][{0}] Adding item to inventory: {1}({2})", source, type, reward->rewardAmount));
	}
	if (xp > 0) DistributeXp(xp, source, party);
}

void RewarderService::ApplyEquipment(const Reward& reward, RewardSource source) {
	const auto piece = reward.ToEquipmentInstance(source);
	equipmentService.Add(piece, true);
	AppLogger::BreadCrumb(Format("[Client][{0}] Adding equipment to inventory: {1}", source, piece->uniqueId()));
}

void RewarderService::ApplyCharacter(const Reward& reward, RewardSource source) {
	const auto character = characterFactory.CreateCharacterHandlerFromInstance(
		reward.ToCharacterInstance(characterFactory, source));
	const bool isNewDexEntry = dexService.AddCritter(character->id(), character->age());
	broker.TryAddCharacter(*character->instance(), isNewDexEntry, source);
	AppLogger::BreadCrumb(Format("[Client][{0}] Adding character to roster: {1}", source, character->uniqueId()));
	character->Dispose();
}

void RewarderService::DistributeXp(std::int64_t xp, RewardSource source, const std::vector<std::string>* party) {
	const auto critters = party ? rosterCache.GetMembersInstances(*party) : rosterCache.GetPartyMembersInstances();
	AddXpToParty(economy, critters, xp, rosterCache.levelCap(), source, &analytics);
	for (const auto& critter : critters) {
		if (const auto character = rosterCache.GetCharacterHandler(critter->uniqueId())) {
			character->TriggerCharacterInstanceChanged();
		}
	}
	AppLogger::BreadCrumb(Format("[Client][{0}] Distributing xp: {1} party", source, party ? "Custom" : "Default"));
}
