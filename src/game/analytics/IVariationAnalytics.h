#pragma once

#include "game/rules/RewardSource.h"
#include "game/wallet/ConsumeSource.h"
#include "game/wallet/ItemType.h"
#include "velmora/base/collections/OrderedMap.h"

#include <string>

namespace critters {

class CharacterInstance;
class ICharacterInstance;

// The analytics events for changes of currencies and critters. Only the client's broker reports them, so that each
// change is counted once.
class IVariationAnalytics {
public:
	using Parameters = OrderedMap<std::string, std::string>;

	virtual ~IVariationAnalytics() = default;
	// customParams may be null.
	virtual void SendPositiveCurrencyVariation(
		ItemType currency, std::int64_t amount, RewardSource source, const Parameters* customParams) = 0;
	virtual void SendNegativeCurrencyVariation(
		ItemType currency, std::int64_t amount, ConsumeSource source, const Parameters* customParams) = 0;
	virtual void SendPositiveRosterVariation(
		const ICharacterInstance& characterInstance, bool isNewDexEntry, RewardSource source) = 0;
	virtual void SendNegativeRosterVariation(const ICharacterInstance& characterInstance, ConsumeSource source) = 0;
	virtual void SendLevelUpEvent(const CharacterInstance& characterInstance, std::int64_t xpFraction,
		std::uint8_t fromLevel, std::uint8_t toLevel, RewardSource source) = 0;
};

} // namespace critters
