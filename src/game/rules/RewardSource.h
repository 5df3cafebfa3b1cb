#pragma once

#include "velmora/base/Enum.h"

namespace critters {

// Why the player received an item or a critter. Saves hold the number, so new values come at the end.
ENUM(RewardSource, Undefined, DailyQuest, Store, StoreTimeGatedProductPurchase, Afk, Dungeon, CharacterBreeding,
	EquipmentSell, CharacterSell, Dex, CharacterCapture, NewGame, Cheats, CacheSetup, AdsReward, BattleWaveReward = 16,
	BattleFarmReward, BattleBossReward, BattleCaptureReward, FreeTimedCurrencyClaim, FreeStoreProductClaim,
	FreeStoreGiftClaim, BadgeReward, Tutorial, FeatureUnlock, DungeonSweep, EmptyPartyBugFix);

} // namespace critters
