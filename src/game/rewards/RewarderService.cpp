/*
 * Applies reward packs to the client's caches, either at once or in two steps. Both ways send each
 * reward through ApplyUnlessXp, which leaves experience out, and let DistributeXp handle the
 * pack's experience as one sum. DistributeXp changes the critters without announcing it. ShowXp
 * sends the change events afterwards, which lets BeginRewardPack delay what the player sees but
 * not the result.
 */
#include "game/rewards/RewarderService.h"

#include "game/analytics/Analytics.h"
#include "game/critters/CharacterFactory.h"
#include "game/critters/NewCharacterHandler.h"
#include "game/data/Economy.h"
#include "game/dex/DexService.h"
#include "game/equipment/EquipmentService.h"
#include "game/equipment/IEquipmentsReader.h"
#include "game/logging/AppLogger.h"
#include "game/requests/IBrokerWriter.h"
#include "game/rewards/RewardPack.h"
#include "game/rewards/RewardsHelper.h"
#include "game/roster/IRosterWriter.h"
#include "game/rules/Defines.h"
#include "velmora/base/events/WhileAlive.h"
#include "velmora/base/text/Format.h"
#include "velmora/base/text/Numbers.h"

namespace critters {

namespace {
// At most this many pieces of one set are being animated at a time.
constexpr std::int32_t MaxEquipmentUnderway = 10;
} // namespace

void RewarderService::ApplyRewardPack(const RewardPack* rewardPack, RewardSource source,
	const std::vector<std::string>* party, RewardSource customAnalyticsSource, const Parameters* analyticsParams) {
	if (!rewardPack) return;
	if (customAnalyticsSource != RewardSource::Undefined) source = customAnalyticsSource;
	for (const auto& reward : rewardPack->list()) {
		if (reward) ApplyUnlessXp(*reward, source, analyticsParams);
	}
	// Comes after the other rewards. The argument is evaluated first, so the critters have their
	// experience before the change events go out.
	ShowXp(DistributeXp(*rewardPack, source, party));
}

std::function<void()> RewarderService::BeginRewardPack(const RewardPack& rewardPack, RewardSource source,
	const std::vector<std::string>* party, std::optional<Parameters> analyticsParams) {
	// Captures copies of the source and the analytics parameters, because it also runs in the
	// second step, when those of the caller may be gone.
	const auto apply = [=, this](const Reward& reward) {
		ApplyUnlessXp(reward, source, analyticsParams ? &*analyticsParams : nullptr);
	};
	// Holds shared pointers, so the waiting rewards outlive the pack, which is only passed by
	// reference.
	RewardPack::Rewards later;
	for (const auto& reward : rewardPack.list()) {
		if (reward) CountsAtOnce(*reward) ? apply(*reward) : later.push_back(reward);
	}
	// The initializer of gainers runs now, while the closure is created, so experience is
	// distributed in the first step. The party pointer is therefore not needed later.
	return WhileAlive(this, [=, this, gainers = DistributeXp(rewardPack, source, party)] {
		for (const auto& reward : later) apply(*reward);
		ShowXp(gainers);
	});
}

// Decides whether a reward may wait for the second step. Characters may.
bool RewarderService::CountsAtOnce(const Reward& reward) const {
	if (reward.rewardType == RewardType::Equipment) {
		const auto set = Parse<EquipmentSet::SetEffect>(reward.rewardId);
		// Leaves room for pieces that are still waiting and not yet in the count. A set exactly 10
		// below its maximum is applied at once, one that is 11 below can wait.
		return equipmentsCache.GetCountBinder(set).value() + MaxEquipmentUnderway >= Defines::MaxEquipmentsPerSet;
	}
	if (reward.rewardType != RewardType::Item) return false;
	const std::int64_t limit = economy.GetFreeCurrencyLimit(reward.ParseAsItemType());
	// Only a currency below its free limit is applied at once. At or above the limit, or without a
	// positive limit, it can wait.
	return limit > 0 && broker.Get(reward.ParseAsItemType()) < limit;
}

void RewarderService::ApplyUnlessXp(const Reward& reward, RewardSource source, const Parameters* analyticsParams) {
	if (reward.rewardType == RewardType::Equipment) return ApplyEquipment(reward, source);
	if (reward.rewardType == RewardType::Character) return ApplyCharacter(reward, source);
	if (reward.rewardType != RewardType::Item) return;
	const ItemType type = reward.ParseAsItemType();
	if (type == ItemType::Xp) return;
	broker.Add(type, reward.rewardAmount, source, analyticsParams);
	AppLogger::BreadCrumb(Format("[Client][{0}] Adding item to inventory: {1}({2})", source, type, reward.rewardAmount),
		"ApplyRewardPack");
}

void RewarderService::ApplyEquipment(const Reward& reward, RewardSource source) {
	const auto piece = reward.ToEquipmentInstance(source);
	equipmentService.Add(piece, true);
	AppLogger::BreadCrumb(Format("[Client][{0}] Adding equipment to inventory: {1}", source, piece->uniqueId()));
}

void RewarderService::ApplyCharacter(const Reward& reward, RewardSource source) {
	const auto critter = reward.ToCharacterInstance(characterFactory, source);
	// AddCritter runs before the broker call, since its result is an argument of it.
	broker.TryAddCharacter(*critter, dexService.AddCritter(*critter), source);
	AppLogger::BreadCrumb(Format("[Client][{0}] Adding character to roster: {1}", source, critter->uniqueId()));
}

// Sums the experience first, so several rewards lead to one distribution. Without any, the empty
// result makes ShowXp do nothing.
std::vector<std::string> RewarderService::DistributeXp(
	const RewardPack& rewardPack, RewardSource source, const std::vector<std::string>* party) {
	std::int64_t xp = 0;
	for (const auto& reward : rewardPack.list()) {
		if (reward && reward->rewardType == RewardType::Item && reward->ParseAsItemType() == ItemType::Xp)
			xp += reward->rewardAmount;
	}
	if (xp <= 0) return {};
	const auto critters = party ? rosterCache.GetMembersInstances(*party) : rosterCache.GetPartyMembersInstances();
	AddXpToParty(economy, critters, xp, rosterCache.levelCap(), source, &analytics);
	AppLogger::BreadCrumb(Format("[Client][{0}] Distributing xp: {1} party", source, party ? "Custom" : "Default"));
	std::vector<std::string> gainers;
	for (const auto& critter : critters) gainers.push_back(critter->uniqueId());
	return gainers;
}

void RewarderService::ShowXp(const std::vector<std::string>& uniqueIds) {
	for (const std::string& uniqueId : uniqueIds) {
		// A critter without a handler is skipped; its experience has already been added.
		if (const auto character = rosterCache.GetCharacterHandler(uniqueId))
			character->TriggerCharacterInstanceChanged();
	}
}

} // namespace critters
