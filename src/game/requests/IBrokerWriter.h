#pragma once

#include "game/analytics/IVariationAnalytics.h"
#include "game/requests/IBrokerReader.h"

#include <memory>
#include <vector>

class CharacterInstance;
class ICharacterInstance;

// The only way to change the wallet or the critters of the roster. A refusal is an answer and one line in the log.
class IBrokerWriter : public IBrokerReader {
public:
	using Parameters = IVariationAnalytics::Parameters;

	// Adds or takes the difference to the amount held.
	virtual void Set(ItemType itemType, std::int64_t amount, RewardSource rewardSource, ConsumeSource consumeSource,
		const Parameters* analyticsParams = nullptr) = 0;
	virtual void Add(
		ItemType itemType, std::int64_t amount, RewardSource source, const Parameters* analyticsParams = nullptr) = 0;
	virtual bool TryConsume(
		ItemType itemType, std::int64_t amount, ConsumeSource source, const Parameters* analyticsParams = nullptr) = 0;
	// Tells in any case what is held afterwards.
	virtual bool TryConsume(ItemType itemType, std::int64_t amount, ConsumeSource source, std::int64_t& remainingAmount,
		const Parameters* analyticsParams = nullptr) = 0;

	// Stops at the first refusal; critters removed before it stay removed.
	virtual bool TryRemoveManyCharacters(const std::vector<std::string>& characterUniqueIds, ConsumeSource source,
		std::vector<std::shared_ptr<ICharacterInstance>>& removedCritters, bool allowRemovingLocked = false) = 0;
	// Party members stay in any case. removedCritter is the critter found, also when it was refused.
	virtual bool TryRemoveCharacter(const std::string& characterUniqueId, ConsumeSource source,
		std::shared_ptr<ICharacterInstance>& removedCritter, bool allowRemovingLocked = false) = 0;
	// Adds a copy: the roster never shares the record of a live critter.
	virtual bool TryAddCharacter(const ICharacterInstance& character, bool isNewDexEntry, RewardSource source) = 0;
	virtual bool TryAddCharacter(
		std::shared_ptr<CharacterInstance> character, bool isNewDexEntry, RewardSource source) = 0;

	virtual void ClaimFreeCurrencies() = 0;
};
