#pragma once

#include "game/debug/BaseCheatsContainer.h"
#include "game/equipment/EquipmentSet.h"
#include "game/rules/Rarity.h"
#include "game/wallet/ItemType.h"

namespace critters {

class EquipmentInfoManager;
class AfkService;
class DailyQuestsService;

// Debug options to change the inventory, complete quests, and simulate offline time.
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
	// Undefined values are chosen randomly for each item.
	EquipmentType relicType = EquipmentType::Undefined;
	EquipmentSet::SetEffect set = EquipmentSet::SetEffect::LifePercentage;
	Rarity rarity = Rarity::Undefined;
	std::int8_t rank = -1; // starts at 1
};

} // namespace critters
