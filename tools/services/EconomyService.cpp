/*
 * Keeps wallets and purchase counts per account and runs the shop on top of them. Purchases and
 * conversions go through Deduct first, which throws before it changes any balance, and only then
 * through Add, so a refused payment gives nothing out. The catalogue is rebuilt from its JSON text
 * on each use, with the remaining supply worked out for the account.
 */
#include "services/EconomyService.h"

#include <cmath>

namespace {

using Fields = OrderedMap<std::string, JsonValue>;

constexpr float GoldPerGem = 100;
constexpr const char* Products = R"([
	{"id": "sword", "type": "item", "sectionIds": ["shop"], "price": {"currencies": {"gold": 300}},
		"content": {"items": [{"itemInfoId": "sword", "customFields": {"damage": 7}}]}},
	{"id": "pouch", "type": "currency", "sectionIds": ["shop"], "price": {"currencies": {"gems": 2}},
		"content": {"currencies": {"gold": 250}}},
	{"id": "crown", "type": "item", "sectionIds": ["shop"], "price": {"currencies": {"gold": 600, "gems": 1}},
		"content": {"items": [{"itemInfoId": "crown"}]}, "isSupplyLimited": true, "initialSupply": 1}
])";

JsonValue Rates() {
	const Fields rate{{"from", "gems"}, {"to", "gold"}, {"ratio", GoldPerGem}};
	return ToJsonValue(Fields{{"conversionRates", ToJsonValue(std::vector{rate})}});
}

// Without "currencies" the result is empty, so a product whose content is only items, such as the
// sword, adds nothing to the wallet.
EconomyService::Amounts CurrenciesOf(const JsonValue& holder) {
	const JsonValue* currencies = holder.Find("currencies");
	return currencies ? FromJson<EconomyService::Amounts>(*currencies) : EconomyService::Amounts();
}

} // namespace

void EconomyService::AddRoutes(Router& router) {
	AddWalletRoutes(router);
	// Public: a store without a wallet starts before the player has signed in.
	router.AddPublic("GET", "/v1/store-content", [this](const Call& call) {
		const Fields content{{"sections", JsonValue::Parse(R"([{"id": "shop"}])")},
			{"products", CatalogFor(call.Header("Velmora-Platform-Player-Id"))}};
		return JsonResponse(Fields{{"storeContent", ToJsonValue(content)}});
	});
	for (const char* route : {"/v1/products/buy", "/v1/offers/products/buy"})
		router.Add("POST", route, [this](const Call& call) { return Buy(call); });
}

void EconomyService::AddWalletRoutes(Router& router) {
	const auto addChange = [&](const char* method, const char* route, std::function<void(const Call&)> change) {
		router.Add(method, route, [this, change](const Call& call) {
			// The GET route passes an empty function, and calling that would throw
			// std::bad_function_call.
			if (change) change(call);
			return JsonResponse(Fields{{"walletBalance", BalanceOf(call.playerId)}});
		});
	};
	addChange("GET", "/v1/wallet", {});
	addChange(
		"POST", "/v1/wallet/deduct", [this](const Call& call) { Deduct(call.playerId, CurrenciesOf(call.Body())); });
	addChange("POST", "/v1/wallet/add", [this](const Call& call) { Add(call.playerId, CurrenciesOf(call.Body())); });
	addChange("POST", "/v1/wallet/convert", [this](const Call& call) { Convert(call); });
	router.Add("GET", "/v1/wallet/conversions", [](const Call&) { return JsonResponse(Rates()); });
	router.Add("GET", "/v1/wallet/init", [this](const Call& call) {
		return JsonResponse(Fields{{"walletConfigJson", Rates().Write()}, {"walletBalance", BalanceOf(call.playerId)}});
	});
}

EconomyService::Amounts& EconomyService::WalletOf(const std::string& accountId) {
	// TryAdd has an effect only for an account without a wallet, so later calls don't reset the
	// balance. Even reading a balance can thus create a wallet.
	state.wallets.TryAdd(accountId, {{"gold", 1000}, {"gems", 10}});
	return state.wallets.At(accountId);
}

JsonValue EconomyService::BalanceOf(const std::string& accountId) {
	OrderedMap<std::string, Fields> currencies;
	for (const auto& [type, amount] : WalletOf(accountId)) currencies.Set(type, {{"type", type}, {"amount", amount}});
	return ToJsonValue(Fields{{"currencies", ToJsonValue(currencies)}});
}

void EconomyService::Deduct(const std::string& accountId, const Amounts& amounts) {
	Amounts& wallet = WalletOf(accountId);
	// Checks all currencies before the loop below takes any, so a crown at 600 gold and 1 gem
	// isn't charged in part. The -1 makes a currency that the wallet lacks fail even for an amount
	// of 0, so At below finds each type.
	for (const auto& [type, amount] : amounts)
		if (amount < 0 || wallet.ValueOr(type, -1) < amount) throw HttpError{409, "insufficient funds"};
	for (const auto& [type, amount] : amounts) wallet.At(type) -= amount;
}

void EconomyService::Add(const std::string& accountId, const Amounts& amounts) {
	for (const auto& [type, amount] : amounts) WalletOf(accountId)[type] += amount;
}

void EconomyService::Convert(const Call& call) {
	const JsonValue body = call.Body();
	const auto source = FromJson<std::string>(body["sourceCurrencyType"]);
	const auto destination = FromJson<std::string>(body["destinationCurrencyType"]);
	const auto amount = FromJson<std::int32_t>(body["destinationCurrencyAmount"]);
	// A set drops duplicates, so naming gems twice gives one element and fails the comparison, as
	// does any other currency.
	if (std::set{source, destination} != std::set<std::string>{"gems", "gold"} || amount < 0)
		throw HttpError{400, "no such conversion"};
	const double ratio = source == "gems" ? GoldPerGem : 1 / GoldPerGem;
	// The request names the amount to receive, and the cost is rounded up to whole units: 250 gold
	// at 100 per gem is 2.5, so 3 gems are taken.
	Deduct(call.playerId, {{source, static_cast<std::int64_t>(std::ceil(amount / ratio))}});
	Add(call.playerId, {{destination, amount}});
}

JsonValue EconomyService::CatalogFor(const std::string& accountId) {
	auto products = FromJson<std::vector<Fields>>(std::string_view(Products));
	for (Fields& product : products) {
		// Counts are kept per account, so one player's purchase doesn't lower another's supply:
		// the crown goes from 1 - 0 = 1 to 1 - 1 = 0. Products without "initialSupply" get no
		// "supply", which Buy takes as unlimited.
		const std::int64_t bought = state.bought[accountId].ValueOr(FromJson<std::string>(product.At("id")), 0);
		if (const JsonValue* supply = product.Find("initialSupply"))
			product.Set("supply", supply->AsInteger() - bought);
	}
	return ToJsonValue(products);
}

ServerResponse EconomyService::Buy(const Call& call) {
	const auto id = FromJson<std::string>(call.Body()["productId"]);
	const JsonValue catalog = CatalogFor(call.playerId);
	for (const JsonValue& product : catalog.items()) {
		if (FromJson<std::string>(product["id"]) != id) continue;
		if (product.Find("supply") && product["supply"].AsInteger() < 1) throw HttpError{409, "sold out"};
		// From the starting wallet, the pouch takes 2 of 10 gems and adds 250 gold, leaving 8 gems
		// and 1,250 gold.
		Deduct(call.playerId, CurrenciesOf(product["price"]));
		Add(call.playerId, CurrenciesOf(product["content"]));
		++state.bought[call.playerId][id];
		return JsonResponse(Fields{{"content", product["content"]}});
	}
	throw HttpError{404, "no such product"};
}
