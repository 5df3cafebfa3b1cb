/*
 * Creates a new player's possessions directly in the local save. Initialize loads the storages
 * that SelectStartingCritter then changes. A selection checks the index, fills the wallet, adds
 * the critter to the roster, party and dex, saves, and finally copies the result into the answer.
 */
#include "game/newgame/OfflineNewGameClient.h"

#include "game/critters/CharacterFactory.h"
#include "game/critters/CharacterInstance.h"
#include "game/critters/CharacterRepository.h"
#include "game/data/EconomyRepository.h"
#include "game/data/IRemoteConfig.h"
#include "game/dex/CritterDexEntry.h"
#include "game/logging/AppLogger.h"
#include "game/requests/Answer.h"
#include "game/requests/BackendBroker.h"
#include "game/save/DataPersistenceService.h"
#include "game/save/storages/CritterDexStorage.h"
#include "game/save/storages/InventoryStorage.h"
#include "game/save/storages/PlayerStorage.h"
#include "game/save/storages/RosterStorage.h"
#include "velmora/base/Exception.h"
#include "velmora/base/text/Format.h"

namespace critters {

Task<> OfflineNewGameClient::Initialize(CancellationToken cancellation) {
	// The storages are loaded only after this wait, and their pointers are null until then.
	co_await dataService.UntilReady(cancellation);
	inventoryStorage = dataService.Load<InventoryStorage>();
	rosterStorage = dataService.Load<RosterStorage>();
	playerStorage = dataService.Load<PlayerStorage>();
	dexStorage = dataService.Load<CritterDexStorage>();
}

Task<GameIntroResponse> OfflineNewGameClient::SelectStartingCritter(std::int32_t index, CancellationToken) {
	return Answer<GameIntroResponse>([this, index](GameIntroResponse& answer) {
		const auto starters = static_cast<std::int32_t>(characterRepository.starterCharacters.size());
		// With 3 starters, 0 to 2 are valid. For 3, the answer is returned without Succeed and
		// before anything in the save is changed.
		if (index < 0 || index >= starters) {
			AppLogger::Error(Format("SelectStartingCritter: Invalid starting critter index: {0}, valid range: 0-{1}",
								 index, starters - 1),
				"SelectStartingCritter");
			return;
		}
		FillWallet();
		const auto critter = characterFactory.InstantiateStarterCharacter(static_cast<std::size_t>(index));
		critter->SetNew(false);
		// The exception leaves the function before Save and Succeed are reached.
		if (!backendBroker.TryAddCharacter(critter, false, RewardSource::NewGame)) {
			throw InvalidOperationException("The first critter could not join the roster");
		}
		rosterStorage->partyMembers[0] = critter->uniqueId();
		// An int8_t can hold indices up to 127.
		playerStorage->chosenStartingCharacter = static_cast<std::int8_t>(index);
		dexStorage->GetEntry(critter->informationId())->babyCaptured = true;
		if (remoteConfig.featureFlags().fourthPartySlotUnlocked) rosterStorage->lockedPartySlots = 1;
		dataService.Save();

		// The whole inventory is sent, not just the amounts granted here, so the receiver has to
		// set the balances.
		answer.walletBalance.balance = inventoryStorage->items;
		// The wallet part is a response of its own and is marked separately from the answer around
		// it.
		answer.walletBalance.Succeed();
		// The caller gets a copy, separate from the instance passed to the broker.
		answer.startingCritter = std::make_shared<CharacterInstance>(*critter);
		answer.Succeed();
	});
}

void OfflineNewGameClient::FillWallet() {
	constexpr RewardSource source = RewardSource::NewGame;
	backendBroker.Add(ItemType::SoftCurrency, economy.startingCoins, source);
	// Gems are raised to the starting amount, not added: with 50 starting gems, a balance of 20
	// becomes 50 and one of 80 stays. Coins and charms are added to whatever is there.
	if (backendBroker.Get(ItemType::HardCurrency) < economy.startingGems) {
		backendBroker.Set(ItemType::HardCurrency, economy.startingGems, source, ConsumeSource::CacheSetup);
	}
	backendBroker.Add(ItemType::TamingCharm, economy.startingTamingCharms, source);
}

} // namespace critters
