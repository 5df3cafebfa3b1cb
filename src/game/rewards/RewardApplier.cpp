/*
 * Writes the contents of a reward pack into the loaded inventory, roster and dex storages.
 * ApplyRewards walks the pack once: items go to the broker, equipment and critters to their own
 * methods, and experience is only added up. The sum is shared out after the walk by DistributeXp.
 * StartAsync has to finish first, because the other methods use the storages it loads.
 */
#include "game/rewards/RewardApplier.h"

#include "game/critters/CharacterFactory.h"
#include "game/critters/CharacterInformation.h"
#include "game/critters/CharacterInstance.h"
#include "game/critters/CharacterRepository.h"
#include "game/data/Economy.h"
#include "game/dex/CritterDexEntry.h"
#include "game/events/QuestEvents.h"
#include "game/logging/AppLogger.h"
#include "game/requests/BackendBroker.h"
#include "game/rewards/RewardPack.h"
#include "game/rewards/RewardsHelper.h"
#include "game/roster/RosterCapacity.h"
#include "game/rules/CharacterAge.h"
#include "game/rules/Defines.h"
#include "game/save/DataPersistenceService.h"
#include "game/save/storages/CritterDexStorage.h"
#include "game/save/storages/InventoryStorage.h"
#include "game/save/storages/RosterStorage.h"
#include "velmora/base/Exception.h"
#include "velmora/base/text/Format.h"

#include <algorithm>

namespace critters {

Task<> RewardApplier::StartAsync(CancellationToken token) {
	co_await dataService.UntilReady(token);
	inventoryStorage = dataService.Load<InventoryStorage>();
	rosterStorage = dataService.Load<RosterStorage>();
	dexStorage = dataService.Load<CritterDexStorage>();
}

// Null rewards are skipped, and types other than item, equipment and character have no effect. A
// critter that does not fit ends the walk with an exception, so the experience collected up to
// then is not shared out.
void RewardApplier::ApplyRewards(const RewardPack& rewards, RewardSource source, bool allowExceedingSetLimit,
	const std::vector<std::string>* partyMembers) {
	std::int64_t xp = 0;
	for (const auto& reward : rewards.list()) {
		if (!reward) continue;
		if (reward->rewardType == RewardType::Item) {
			const ItemType type = reward->ParseAsItemType();
			if (type == ItemType::Xp)
				xp += reward->rewardAmount;
			else
				broker.Add(type, reward->rewardAmount, source);
		}
		if (reward->rewardType == RewardType::Equipment) ApplyEquipment(*reward, source, allowExceedingSetLimit);
		if (reward->rewardType == RewardType::Character) ApplyCharacter(*reward, source);
	}
	// One call for the whole pack: rewards of 20 and 30 experience arrive as a single 50. A sum of
	// zero or less changes nothing.
	if (xp > 0) DistributeXp(xp, source, partyMembers);
}

void RewardApplier::ApplyEquipment(const Reward& reward, RewardSource source, bool allowExceedingSetLimit) {
	const auto piece = reward.ToEquipmentInstance(source);
	// Counted before the new piece is stored, so a piece is accepted while fewer than the maximum
	// of its set are owned. Entries without a value do not count.
	const auto ownedPieces = std::ranges::count_if(inventoryStorage->equipments,
		[&piece](const auto& owned) { return owned.value && owned.value->set() == piece->set(); });
	if (!allowExceedingSetLimit && ownedPieces >= Defines::MaxEquipmentsPerSet) {
		broker.Add(ItemType::SoftCurrency, economy.EquipmentSellPrice(piece->rank()), source);
		return;
	}
	inventoryStorage->equipments.Set(piece->uniqueId(), piece);
	QuestEvents::TriggerEquipmentAcquired();
	AppLogger::BreadCrumb(Format("[Backend][{0}] Adding equipment to inventory: {1}", source, piece->uniqueId()));
}

void RewardApplier::ApplyCharacter(const Reward& reward, RewardSource source) {
	const auto held = static_cast<std::int32_t>(rosterStorage->characters.size());
	const std::int32_t capacity = RosterCapacity(economy, rosterStorage->rosterExpansions);
	// Checked before the instance is created. With a capacity of 50, the 50th critter still fits
	// and the next one throws.
	if (held >= capacity) {
		throw OverflowException(Format("CaptureCritter: Not enough roster space: {0}/{1}", held, capacity));
	}
	AddCharacterToRoster(reward.ToCharacterInstance(characterFactory, source), source);
}

// Does not compare the roster with its capacity, unlike ApplyCharacter, so direct callers have to
// do that themselves.
void RewardApplier::AddCharacterToRoster(std::shared_ptr<CharacterInstance> characterInstance, RewardSource source) {
	// Both ids are copied now because the instance is moved into the broker below, and the error
	// message still needs them.
	const std::string uniqueId = characterInstance->uniqueId();
	const std::string species = characterInstance->informationId();
	const CharacterAge age = AgeByRank(characterRepository.Item(species).rarity, characterInstance->rank());
	if (!IsDefined(age)) throw ArgumentException(Format("Unsupported rewarded character age: {0}", age));

	const auto entry = dexStorage->GetEntry(species);
	// A reference into the dex entry, so the assignment at the end updates the entry itself.
	// Babies and adults are recorded separately: the first adult counts as new even if a baby of
	// the species was captured before.
	bool& isCaptured = IsBaby(age) ? entry->babyCaptured : entry->adultCaptured;
	if (!broker.TryAddCharacter(std::move(characterInstance), !isCaptured, source)) {
		throw InvalidOperationException(
			Format("Failed to add rewarded character to roster: {0} ({1})", uniqueId, species));
	}
	// Set only after the broker has accepted the critter. Earlier, the broker would be told that
	// the capture is not new, and a failure would leave a false dex record.
	isCaptured = true;
}

void RewardApplier::DistributeXp(std::int64_t xp, RewardSource source, const std::vector<std::string>* partyMembers) {
	std::vector<std::shared_ptr<CharacterInstance>> critters;
	// Ids without a critter in the roster are skipped, which also covers party slots that hold no
	// id.
	const auto add = [&](const std::string& id) {
		if (auto critter = rosterStorage->characters.ValueOr(id, nullptr)) critters.push_back(std::move(critter));
	};
	if (partyMembers)
		std::ranges::for_each(*partyMembers, add);
	else
		for (const auto& id : rosterStorage->partyMembers) add(id.value_or(""));
	AddXpToParty(economy, critters, xp, rosterStorage->levelCap, source, nullptr);
	AppLogger::BreadCrumb(
		Format("[Backend][{0}] Distributing xp: {1} party", source, partyMembers ? "Custom" : "Default"));
}

} // namespace critters
