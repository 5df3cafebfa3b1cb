#pragma once

#include "velmora/base/Enum.h"
#include "velmora/base/records/Members.h"
#include "velmora/platform/economy/CurrencyAdapters.h"

namespace velmora {

ENUM(WalletErrorType, UnknownCurrencyType, InvalidCurrencyAmount, NotInitialized, InsufficientFunds,
	UnknownConversionRate, NetworkResponseError);
ENUM(WalletUpdatePolicy, SyncCacheWithService, CacheOnly);

struct WalletError {
	WalletErrorType error{};
	std::string reason;

	std::string ToText() const;
};

struct TransactionParams {
	std::string transactionLocation; // place in the game, sent as the reason to the service and analytics
	CurrencyMap currencies;

	void List(Members& m) { m("currencies", currencies)("reason", transactionLocation); }
};

struct CurrencyMetadata {
	OrderedMap<std::string, std::string> propertyMap;

	void List(Members& m) { m("propertyMap", propertyMap); }
};

struct WalletCurrency {
	std::string type;
	std::int64_t amount = 0;
	OrderedMap<std::string, CurrencyMetadata> metadata{};

	void List(Members& m) { m("type", type)("amount", amount)("metadata", metadata); }
};

// The player's currencies at one point in time.
struct WalletBalance {
	OrderedMap<std::string, WalletCurrency> currencies;

	void List(Members& m) { m("currencies", currencies); }
};

} // namespace velmora
