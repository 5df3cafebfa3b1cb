#pragma once

#include "services/LocalService.h"
#include "velmora/base/collections/OrderedMap.h"

// The players' balances and purchase counts.
struct EconomyState {
	using Amounts = OrderedMap<std::string, std::int64_t>;

	OrderedMap<std::string, Amounts> wallets; // by account
	OrderedMap<std::string, Amounts> bought;  // by account, then product

	void List(Members& m) { m("wallets", wallets)("bought", bought); }
};

// The wallet service and the store that charges it. Every player starts with 1,000 gold and 10 gems, a gem is worth 100
// gold, and the catalogue has a sword, a pouch of gold and a crown that can be bought once.
class EconomyService : public StatefulService<EconomyState> {
public:
	using Amounts = EconomyState::Amounts;

	void AddRoutes(Router& router) override;
	Amounts& WalletOf(const std::string& accountId);

private:
	void AddWalletRoutes(Router& router);
	JsonValue BalanceOf(const std::string& accountId);
	void Deduct(const std::string& accountId, const Amounts& amounts);
	void Add(const std::string& accountId, const Amounts& amounts);
	void Convert(const Call& call);
	JsonValue CatalogFor(const std::string& accountId);
	ServerResponse Buy(const Call& call);
};
