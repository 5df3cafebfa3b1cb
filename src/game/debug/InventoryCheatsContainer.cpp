#include "game/debug/InventoryCheatsContainer.h"

#include "game/afk/AfkService.h"
#include "game/critters/CharacterInstance.h"
#include "game/equipment/EquipmentInfoManager.h"
#include "game/equipment/IEquipmentsWriter.h"
#include "game/quests/DailyQuestsService.h"
#include "game/requests/BackendBroker.h"
#include "game/rules/AppDateTime.h"
#include "game/save/storages/InventoryStorage.h"
#include "velmora/base/Exception.h"
#include "velmora/base/random/Random.h"
#include "velmora/base/text/Format.h"

#include <algorithm>

namespace critters {

std::vector<DebugOption> InventoryCheatsContainer::GetOptions() {
	return {
		DebugOption::Value("Wallet", "ItemType", itemType),
		DebugOption::Value("Wallet", "Amount", amount),
		DebugOption::Action("Wallet", "Add", [this] { Add(); }),
		DebugOption::Action("Wallet", "Remove", [this] { Remove(); }),
		DebugOption::Action("Wallet", "Reset", [this] { Reset(); }),
		DebugOption::Value("Relics", "RelicType", relicType),
		DebugOption::Value("Relics", "Set", set),
		DebugOption::Value("Relics", "Rarity", rarity),
		DebugOption::Value("Relics", "Rank", rank),
		DebugOption::Action("Relics", "CreateRelic", [this] { CreateRelic(); }),
		DebugOption::Action("Relics", "ClearRelics", [this] { ClearRelics(); }),
		DebugOption::Action("AFK", "SetMaxAFKTime", [this] { SetMaxAFKTime(); }),
		DebugOption::Action("Quests", "CompleteAllQuests", [this] { CompleteAllQuests(); }),
		DebugOption::Action(
			"Quests", "ForceQuestRefreshIn10Seconds", [this] { dailyQuestsService.SetToRefreshInTen({}).Forget(); }),
	};
}

void InventoryCheatsContainer::Add() {
	services.backendBroker.Add(itemType, amount, RewardSource::Cheats);
	services.broker.Add(itemType, amount, RewardSource::Cheats);
	Save();
}

void InventoryCheatsContainer::Remove() {
	if (services.backendBroker.TryConsume(itemType, amount, ConsumeSource::Cheats)) {
		services.broker.TryConsume(itemType, amount, ConsumeSource::Cheats);
	}
	Save();
}

void InventoryCheatsContainer::Reset() {
	if (services.backendBroker.TryConsume(itemType, services.backendBroker.Get(itemType), ConsumeSource::Cheats)) {
		services.broker.TryConsume(itemType, services.broker.Get(itemType), ConsumeSource::Cheats);
	}
	Save();
}

void InventoryCheatsContainer::CreateRelic() {
	const EquipmentSet* equipmentSet = equipmentInfoManager.GetSetByEffect(set);
	if (!equipmentSet) throw ArgumentException("There is no equipment set " + NameOf(set));
	const auto draw = [](auto last) { return static_cast<decltype(last)>(Random::Range(1, int(last) + 1)); };
	const EquipmentType type = relicType == EquipmentType::Undefined ? draw(EquipmentType::Armor) : relicType;
	const Rarity itsRarity = rarity == Rarity::Undefined ? draw(Rarity::Epic) : rarity;
	const int itsRank = std::clamp(rank < 0 ? draw(5) : rank, 1, 6) - 1;

	const auto relic = std::make_shared<CharacterEquipmentInstance>(
		equipmentSet->setEffect, static_cast<std::uint8_t>(itsRank), itsRarity, type, RewardSource::Cheats);
	inventory->equipments.Set(relic->uniqueId(), relic);
	services.equipments.Add(std::make_shared<CharacterEquipmentInstance>(*relic));
	Save();
}

void InventoryCheatsContainer::ClearRelics() {
	for (const auto& [uniqueId, relic] : inventory->equipments) services.equipments.Withdraw(uniqueId);
	inventory->equipments.Clear();
	Save();
}

void InventoryCheatsContainer::SetMaxAFKTime() {
	inventory->lastPlayed = AppDateTime::UtcNow() - TimeSpan::FromHours(5);
	afkService.CheckAfkRewards();
}

void InventoryCheatsContainer::CompleteAllQuests() {
	for (const auto& [quest, progress] : dailyQuestsService.GetOnGoingQuests()) {
		if (progress->score >= quest.targetScore) continue;
		progress->score = quest.targetScore - 1;
		dailyQuestsService.AddQuestScore(progress, {}).Forget();
	}
}

} // namespace critters
