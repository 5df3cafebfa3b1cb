/*
 * Applies changes to a wallet and a roster after checking them. Currency changes go through the
 * wallet use case, and Set is reduced to adding or consuming a difference. Character changes are
 * checked against the roster first, and the roster itself can still refuse. Refusals are logged
 * and not thrown, and the Try methods also return false. Analytics is optional and hears of a
 * change only after it succeeded.
 */
#include "game/requests/BaseBroker.h"

#include "game/critters/CharacterInstance.h"
#include "game/logging/AppLogger.h"
#include "game/roster/IRoster.h"
#include "velmora/base/text/Format.h"

namespace critters {

void BaseBroker::SetWallet(std::shared_ptr<IWallet> wallet) {
	this->wallet = std::move(wallet);
	// Uses the member because the parameter is empty after the move. The wallet is dereferenced
	// here and must not be null. A repeated call replaces the use case that worked on the earlier
	// wallet.
	walletUseCase.emplace(economy, *this->wallet, analytics);
}

std::int64_t BaseBroker::Get(ItemType currencyType) { return walletUseCase->GetCurrencyAmount(currencyType); }
bool BaseBroker::Has(ItemType currencyType, std::int64_t amount) { return Get(currencyType) >= amount; }
DateTime BaseBroker::GetLastClaimTime(ItemType currency) const { return walletUseCase->GetLastClaimedTime(currency); }
void BaseBroker::ClaimFreeCurrencies() { walletUseCase->ClaimFreeCurrencies(); }

OrderedMap<ItemType, std::int64_t> BaseBroker::GetWallet() {
	OrderedMap<ItemType, std::int64_t> amounts;
	for (const ItemType type : GetAllItemTypes()) {
		if (type != ItemType::Undefined) amounts.Set(type, Get(type));
	}
	return amounts;
}

// Only the difference is booked, under the source that fits its direction. With 30 held, setting
// 50 adds 20 with rewardSource, and setting 10 consumes 20 with consumeSource. An equal amount
// does nothing, and a negative one is refused.
void BaseBroker::Set(ItemType itemType, std::int64_t amount, RewardSource rewardSource, ConsumeSource consumeSource,
	const Parameters* analyticsParams) {
	if (amount < 0) {
		AppLogger::Error(Format("[{0}][{1}] Failed to set {2} of {3}. Amount must be non-negative.", layer,
			consumeSource, amount, itemType));
		return;
	}
	const std::int64_t held = Get(itemType);
	if (amount > held) {
		Add(itemType, amount - held, rewardSource, analyticsParams);
	} else if (amount < held && !TryConsume(itemType, held - amount, consumeSource, analyticsParams)) {
		AppLogger::Error(Format("[{0}][{1}] Failed to set {2} of {3}. Unable to consume the difference.", layer,
			consumeSource, amount, itemType));
	}
}

// Zero is refused with a warning, whereas TryConsume accepts it. A refused call changes nothing
// and is not reported to analytics.
void BaseBroker::Add(ItemType itemType, std::int64_t amount, RewardSource source, const Parameters* analyticsParams) {
	if (amount < 1) {
		AppLogger::Warn(
			Format("[{0}][{1}] Failed to add {2} of {3}. Amount must be positive.", layer, source, amount, itemType));
		return;
	}
	const std::int64_t held = walletUseCase->Add(itemType, amount);
	AppLogger::BreadCrumb(
		Format("[{0}][{1}] Added {2} of {3}. New amount: {4}", layer, source, amount, itemType, held));
	if (analytics) analytics->SendPositiveCurrencyVariation(itemType, amount, source, analyticsParams);
}

bool BaseBroker::TryConsume(
	ItemType itemType, std::int64_t amount, ConsumeSource source, const Parameters* analyticsParams) {
	std::int64_t remainingAmount = 0;
	return TryConsume(itemType, amount, source, remainingAmount, analyticsParams);
}

// remainingAmount is set on each way out. With 10 held, consuming 4 returns true and leaves 6,
// while consuming 12 returns false and gives the unchanged 10.
bool BaseBroker::TryConsume(ItemType itemType, std::int64_t amount, ConsumeSource source, std::int64_t& remainingAmount,
	const Parameters* analyticsParams) {
	remainingAmount = Get(itemType);
	// A price of zero succeeds even with an empty wallet, and neither the log nor analytics
	// records it.
	if (amount == 0) return true;
	if (amount < 0) {
		AppLogger::Error(Format(
			"[{0}][{1}] Failed to consume {2} of {3}. Amount must be positive.", layer, source, amount, itemType));
		return false;
	}
	if (!walletUseCase->ConsumeCurrency(itemType, amount)) {
		AppLogger::Warn(Format("[{0}][{1}] Failed to consume {2} of {3}. Not enough items in inventory. Current: {4}",
			layer, source, amount, itemType, remainingAmount));
		return false;
	}
	remainingAmount = Get(itemType);
	AppLogger::BreadCrumb(
		Format("[{0}][{1}] Consumed {2} of {3}. Remaining: {4}", layer, source, amount, itemType, remainingAmount));
	if (analytics) analytics->SendNegativeCurrencyVariation(itemType, amount, source, analyticsParams);
	return true;
}

// Stops at the first character that cannot be removed, without putting back the earlier ones.
// After a false result, removedCritters holds those that have already left the roster, in the
// order of the given ids.
bool BaseBroker::TryRemoveManyCharacters(const std::vector<std::string>& characterUniqueIds, ConsumeSource source,
	std::vector<std::shared_ptr<ICharacterInstance>>& removedCritters, bool allowRemovingLocked) {
	removedCritters.clear();
	for (const std::string& uniqueId : characterUniqueIds) {
		std::shared_ptr<ICharacterInstance> removed;
		if (!TryRemoveCharacter(uniqueId, source, removed, allowRemovingLocked)) return false;
		removedCritters.push_back(std::move(removed));
	}
	return true;
}

// The checks come before the removal, so a character that fails one stays in the roster. Callers
// must go by the return value: after a refusal, removedCritter can still point to the character
// that was found.
bool BaseBroker::TryRemoveCharacter(const std::string& characterUniqueId, ConsumeSource source,
	std::shared_ptr<ICharacterInstance>& removedCritter, bool allowRemovingLocked) {
	const auto refuse = [&](std::string_view reason) {
		AppLogger::Error(
			Format("[{0}][{1}] Failed to remove character {2}. {3}", layer, source, characterUniqueId, reason),
			"TryRemoveCharacter");
		return false;
	};
	removedCritter = roster->GetCharacter(characterUniqueId);
	if (!removedCritter) return refuse("Not found in roster");
	// Unlike the lock, membership in the party cannot be overridden by the caller.
	if (roster->IsCharacterInParty(characterUniqueId)) return refuse("Character is in the party.");
	if (removedCritter->isLocked() && !allowRemovingLocked) return refuse("Character is locked.");
	const std::shared_ptr<ICharacterInstance> removed = roster->RemoveCharacter(characterUniqueId);
	if (!removed) return refuse("Unknown error during removal.");
	// From here on the caller gets the object that the roster handed out on removal, in place of
	// the one looked up for the checks.
	removedCritter = removed;
	AppLogger::BreadCrumb(Format("[{0}][{1}] Removed character {2} ({3}, Level: {4}, Info: {5})", layer, source,
		characterUniqueId, removed->uniqueId(), removed->level(), removed->informationId()));
	if (analytics) analytics->SendNegativeRosterVariation(*removed, source);
	return true;
}

// Makes a new CharacterInstance from the given character, so the roster is not handed the caller's
// object.
bool BaseBroker::TryAddCharacter(const ICharacterInstance& character, bool isNewDexEntry, RewardSource source) {
	return TryAddCharacter(std::make_shared<CharacterInstance>(character), isNewDexEntry, source);
}

bool BaseBroker::TryAddCharacter(
	std::shared_ptr<CharacterInstance> character, bool isNewDexEntry, RewardSource source) {
	const std::string informationId = character->informationId();
	if (!roster->TryAddCharacter(character)) {
		AppLogger::Error(Format("[{0}][{1}] Failed to add character: {2} ({3}). It may already exist in the roster.",
			layer, source, character->uniqueId(), informationId));
		return false;
	}
	// Reached only after the roster accepted the character, so a refused one cannot become the
	// starting character.
	if (source == RewardSource::NewGame) {
		roster->SetStartingCharacterId(informationId);
		AppLogger::BreadCrumb(Format("[{0}][{1}] Set starting character id: {2}", layer, source, informationId));
	}
	AppLogger::BreadCrumb(Format("[{0}][{1}] Added character: {2}.", layer, source, informationId));
	if (analytics) analytics->SendPositiveRosterVariation(*character, isNewDexEntry, source);
	return true;
}

} // namespace critters
