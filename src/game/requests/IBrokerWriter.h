#pragma once

#include "game/analytics/IVariationAnalytics.h"
#include "game/requests/IBrokerReader.h"

#include <memory>
#include <vector>

namespace critters {

class CharacterInstance;
class ICharacterInstance;

// Changes the wallet and the critters of the roster; nothing else may do that. If a change is not allowed, the function
// returns false and logs a message.
class IBrokerWriter : public IBrokerReader {
public:
	using Parameters = IVariationAnalytics::Parameters;

	// Sets the amount. The difference is reported as gained or consumed.
	virtual void Set(ItemType itemType, std::int64_t amount, RewardSource rewardSource, ConsumeSource consumeSource,
		const Parameters* analyticsParams = nullptr) = 0;
	virtual void Add(
		ItemType itemType, std::int64_t amount, RewardSource source, const Parameters* analyticsParams = nullptr) = 0;
	virtual bool TryConsume(
		ItemType itemType, std::int64_t amount, ConsumeSource source, const Parameters* analyticsParams = nullptr) = 0;
	// Also returns the remaining amount, whether or not it succeeds.
	virtual bool TryConsume(ItemType itemType, std::int64_t amount, ConsumeSource source, std::int64_t& remainingAmount,
		const Parameters* analyticsParams = nullptr) = 0;

	// Stops at the first critter that cannot be removed; those removed before are not restored.
	virtual bool TryRemoveManyCharacters(const std::vector<std::string>& characterUniqueIds, ConsumeSource source,
		std::vector<std::shared_ptr<ICharacterInstance>>& removedCritters, bool allowRemovingLocked = false) = 0;
	// Party members can never be removed. removedCritter is set even if the removal is refused.
	virtual bool TryRemoveCharacter(const std::string& characterUniqueId, ConsumeSource source,
		std::shared_ptr<ICharacterInstance>& removedCritter, bool allowRemovingLocked = false) = 0;
	// Adds a copy, since a live critter must not share its record with the roster.
	virtual bool TryAddCharacter(const ICharacterInstance& character, bool isNewDexEntry, RewardSource source) = 0;
	virtual bool TryAddCharacter(
		std::shared_ptr<CharacterInstance> character, bool isNewDexEntry, RewardSource source) = 0;

	virtual void ClaimFreeCurrencies() = 0;
};

} // namespace critters
