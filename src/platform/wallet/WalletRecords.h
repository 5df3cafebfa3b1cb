#pragma once

#include "base/Enum.h"
#include "base/records/Members.h"
#include "platform/economy/CurrencyAdapters.h"

namespace Velmora {

ENUM(WalletErrorType, UnknownCurrencyType, InvalidCurrencyAmount, NotInitialized, InsufficientFunds,
	UnknownConversionRate, NetworkResponseError);
ENUM(WalletUpdatePolicy, SyncCacheWithService, CacheOnly);

struct WalletError {
	WalletErrorType error{};
	std::string reason;

	std::string ToText() const;
};

struct TransactionParams {
	std::string transactionLocation; // where in the game it happens; service and analytics get it as the reason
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

// What the player held at one moment.
struct WalletBalance {
	OrderedMap<std::string, WalletCurrency> currencies;

	void List(Members& m) { m("currencies", currencies); }
};

} // namespace Velmora
