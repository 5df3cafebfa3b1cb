#pragma once

#include "velmora/base/Enum.h"

namespace critters {

// Why an item left the wallet, or a critter the roster. There is no "undefined" value; 0 is a normal reason.
ENUM(ConsumeSource, StoreUndefinedSectionPurchase, StorePurchase, CharacterLevelUpgrade, CharacterRankUpgrade,
	CharacterSkillUpgrade, CharacterSkillUnlock, EquipmentUpgradeLevel, CharacterCapture, EquipmentEquip,
	EquipmentRemove, CharacterSell, CharacterBreeding, DungeonEntry, UnlockPartySlot, RosterExpansion, AfkRevert,
	StoreRotateCharacters, StoreRotateEquipment, StoreRotateConsumables, StoreSpecialBundlePurchase, StoreCharmPurchase,
	StoreCharacterPurchase, StoreEquipmentPurchase, StoreSoftCurrencyPurchase, StoreHardCurrencyPurchase,
	StoreDungeonTicketPurchase, StoreConsumablesPurchase, StoreBulkPurchase, ContextualOutOfResourcesPurchase,
	UnlockStoreProduct, CacheSetup, Cheats);

} // namespace critters
