#pragma once

#include "base/Enum.h"

// Why something left the wallet or the roster. 0 is a reason like any other.
ENUM(ConsumeSource, StoreUndefinedSectionPurchase, StorePurchase, CharacterLevelUpgrade, CharacterRankUpgrade,
	CharacterSkillUpgrade, CharacterSkillUnlock, EquipmentUpgradeLevel, CharacterCapture, EquipmentEquip,
	EquipmentRemove, CharacterSell, CharacterBreeding, DungeonEntry, UnlockPartySlot, RosterExpansion, AfkRevert,
	StoreRotateCharacters, StoreRotateEquipment, StoreRotateConsumables, StoreSpecialBundlePurchase, StoreCharmPurchase,
	StoreCharacterPurchase, StoreEquipmentPurchase, StoreSoftCurrencyPurchase, StoreHardCurrencyPurchase,
	StoreDungeonTicketPurchase, StoreConsumablesPurchase, StoreBulkPurchase, ContextualOutOfResourcesPurchase,
	UnlockStoreProduct, CacheSetup, Cheats);
