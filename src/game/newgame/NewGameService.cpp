/*
 * Creates the starter critters for display and carries the player's choice into the local caches.
 * The client is asked first, and the wallet, roster, dex, leader sprite and avatar are updated
 * only if its answer is accepted.
 */
#include "game/newgame/NewGameService.h"

#include "game/critters/CharacterFactory.h"
#include "game/critters/CharacterInformation.h"
#include "game/critters/CharacterInstance.h"
#include "game/critters/CharacterRepository.h"
#include "game/critters/NewCharacterHandler.h"
#include "game/data/IRemoteConfig.h"
#include "game/dex/IDexWriter.h"
#include "game/newgame/INewGameClient.h"
#include "game/preferences/LocalPersistencePlayer.h"
#include "game/profiles/IPlayerProfileWriter.h"
#include "game/requests/IBrokerWriter.h"
#include "game/roster/IRosterWriter.h"
#include "game/rules/CharacterAge.h"

namespace critters {

std::vector<std::shared_ptr<NewCharacterHandler>> NewGameService::CreateStarterCharacters() {
	std::vector<std::shared_ptr<NewCharacterHandler>> starters;
	for (std::size_t i = 0; i < characterRepository.starterCharacters.size(); ++i) {
		starters.push_back(
			characterFactory.CreateCharacterHandlerFromInstance(characterFactory.InstantiateStarterCharacter(i)));
	}
	return starters;
}

Task<> NewGameService::SelectStarterCritter(std::int32_t selectedStarterCritter, CancellationToken cancellation) {
	const GameIntroResponse answer = co_await client.SelectStartingCritter(selectedStarterCritter, cancellation);
	// Leaving here keeps all caches as they were.
	if (!Accept(answer, "SelectStarterCritter")) co_return;

	// The answer holds total balances, so they are set and not added. For example, 100 coins in
	// the answer mean 100 in the cache, whatever it held before.
	for (const auto& [type, amount] : answer.walletBalance.balance) {
		broker.Set(type, amount, RewardSource::NewGame, ConsumeSource::CacheSetup);
	}
	// Refers into the answer, which the coroutine keeps until it ends. An accepted answer must
	// contain a critter.
	const CharacterInstance& critter = *answer.startingCritter;
	broker.TryAddCharacter(critter, false, RewardSource::NewGame);
	rosterWriter.SetParty({critter.uniqueId()});
	const CharacterInformation& species = characterRepository.Item(critter.informationId());
	dexWriter.AddCritter(species.id, CharacterAge::Baby, species.rarity, economy);
	// OfflineNewGameClient makes the same change in the save, so the two must stay in step.
	if (remoteConfig.featureFlags().fourthPartySlotUnlocked) rosterWriter.SetLockedPartySlots(1);
	LocalPersistencePlayer::SetPartyLeaderSprite(species.babySprite.address);
	profileCache.SetCritterAvatar(species, CharacterAge::Baby);
}

} // namespace critters
