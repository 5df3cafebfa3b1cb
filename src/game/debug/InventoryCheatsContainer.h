#pragma once

#include "game/debug/BaseCheatsContainer.h"
#include "game/equipment/EquipmentSet.h"
#include "game/rules/Rarity.h"
#include "game/wallet/ItemType.h"

class EquipmentInfoManager;
class AfkService;
class DailyQuestsService;

// Fills and empties the inventory, and lets time and quests pass.
class InventoryCheatsContainer : public BaseCheatsContainer {
public:
	InventoryCheatsContainer(CheatServices& services, const EquipmentInfoManager& equipmentInfoManager,
		AfkService& afkService, DailyQuestsService& dailyQuestsService)
		: BaseCheatsContainer(services),
		  equipmentInfoManager(equipmentInfoManager),
		  afkService(afkService),
		  dailyQuestsService(dailyQuestsService) {}

	const char* name() const override { return "Inventory"; }
	std::vector<DebugOption> GetOptions() override;

private:
	void Add();
	void Remove();
	void Reset();
	void CreateRelic();
	void ClearRelics();
	void SetMaxAFKTime();
	void CompleteAllQuests();

	const EquipmentInfoManager& equipmentInfoManager;
	AfkService& afkService;
	DailyQuestsService& dailyQuestsService;

	ItemType itemType = ItemType::SoftCurrency;
	std::int32_t amount = 5000;
	// What is left open here is drawn for each relic.
	EquipmentType relicType = EquipmentType::Undefined;
	EquipmentSet::SetEffect set = EquipmentSet::SetEffect::LifePercentage;
	Rarity rarity = Rarity::Undefined;
	std::int8_t rank = -1; // counted from 1
};
