#include "kit/OnlineFixture.h"
#include "services/EconomyService.h"
#include "velmora/base/Guid.h"
#include "velmora/base/random/Random.h"
#include "velmora/engine/phone/desktop/DesktopSignIn.h"
#include "velmora/platform/analytics/AnalyticsOptions.h"
#include "velmora/platform/analytics/IAnalytics.h"
#include "velmora/platform/builder/VelmoraPlatform.h"
#include "velmora/platform/device/IPlatformIdentification.h"
#include "velmora/platform/store/Store.h"
#include "velmora/platform/wallet/WalletAdapters.h"

using testing::ElementsAre;
using testing::HasSubstr;

namespace {

// The game's side of the store, and its analytics.
struct Host : IContentGiver, IConversionConfirmationHook, IAnalyticsLogger {
	void Give(const Catalog::Content& content) override {
		if (isBagBroken) throw Exception("The bag is broken");
		for (const auto& item : content.items) bag.push_back(item.itemInfoId);
		if (wallet) EXPECT_TRUE(wallet->AddFunds({"store", content.currencies}));
	}
	void ConversionConfirmationHook(
		const std::vector<ConversionPair>& pairs, Callback<> accept, Callback<> reject) override {
		question = pairs.at(0).ToText();
		if (openQuestions) return openQuestions->push_back(accept);
		(accepts ? accept : reject)();
		reject();
	}
	void LogEvent(const std::string& id, const AnalyticsParameters& parameters, bool) override {
		if (!id.starts_with("catalog.")) return;
		events.push_back(id.substr(id.rfind('.') + 1));
		last[events.back()] = ToJson(parameters);
	}

	IWallet* wallet = nullptr; // adds what is bought
	bool isBagBroken = false;
	bool accepts = true;
	std::string question;
	std::vector<Callback<>>* openQuestions = nullptr; // collects them instead of answering
	std::vector<std::string> bag;
	std::vector<std::string> events;
	std::map<std::string, std::string> last;
};

class StoreAndWalletTest : public OnlineFixture {
protected:
	void Start(StoreOptions options = {}) {
		int ready = 0;
		options.contentGiver = host;
		options.conversionConfirmationHook = host;
		options.storeInitialized = [&](const auto& store, const auto&) { ready += store != nullptr; };
		Build(Builder()
				.WithAnalytics(AnalyticsOptions{{host}})
				.WithStore(options)
				.WithWallet({[&](const auto&, const auto& error) { ready += !error; }}));
		WaitFor([&] { return ready == 2; });
		host->events.clear();
	}
	// Gives "ok" or the error's code, and fails unless exactly one callback comes.
	template<class... Arguments>
	std::string Buy(const Arguments&... arguments) {
		const auto outcome = std::make_shared<std::string>();
		const auto end = [outcome](const std::string& code) { EXPECT_EQ(std::exchange(*outcome, code), ""); };
		platform->store->Buy(
			arguments..., [end](const auto&) { end("ok"); }, [end](const Error& error) { end(error.code()); });
		WaitFor([&] { return !outcome->empty(); });
		return *outcome;
	}
	template<class Operation>
	std::string Outcome(const Operation& operation) {
		std::string outcome;
		operation(
			[&](const WalletBalance& balance) {
				outcome = Format("{0} {1}", balance.currencies.At("gold").amount, balance.currencies.At("gems").amount);
			},
			[&](const WalletError& error) { outcome = error.ToText(); });
		WaitFor([&] { return !outcome.empty(); });
		return outcome;
	}
	std::string Balance(bool cached) {
		return Outcome([&](auto done, auto failed) { platform->wallet->GetWalletBalance(done, failed, cached); });
	}
	std::string Deduct(CurrencyMap amounts, WalletUpdatePolicy policy = WalletUpdatePolicy::SyncCacheWithService) {
		return Outcome(
			[&](auto done, auto failed) { platform->wallet->DeductFunds({"shop", amounts}, done, failed, policy); });
	}
	std::string Convert(std::string from, std::string to, std::int64_t amount,
		WalletUpdatePolicy policy = WalletUpdatePolicy::SyncCacheWithService) {
		return Outcome([&](auto done, auto failed) {
			platform->wallet->ConvertFunds(from, to, amount, "test", done, failed, policy);
		});
	}
	// Null stands for the account's own token.
	bool SwitchAccount(const std::optional<std::string>& token) {
		std::optional<PlatformAuthenticationResult> result;
		dynamic_cast<IPlatformAccountManagerInternal&>(*platform->account)
			.SwitchAccount("11111111-2222-3333-4444-555555555555", token, [&](const auto& each) { result = each; });
		WaitFor([&] { return result.has_value(); });
		return !result->error;
	}
	std::shared_ptr<WalletProvider> StartWithConverter(std::int64_t gold, std::int64_t gems);
	void BuyUnderFaults(int purchases);

	std::shared_ptr<Host> host = std::make_shared<Host>();
};

TEST(CatalogTest, DatesKeepTheirOffset) {
	const DateTime noon = Parse<DateTime>("2024-05-01T12:00:00Z");
	const std::pair<std::optional<std::string>, Catalog::DateTimeOffset> cases[] = {
		{"2024-05-01T12:00:00Z", {noon}},
		{"2024-05-01T14:00:00+02:00", {noon, TimeSpan::FromHours(2)}},
		{"2024-05-01T08:30:00.000-03:30", {noon, TimeSpan::FromHours(-3.5)}},
		{"soon", {}},
		{std::nullopt, {}},
	};
	for (const auto& [text, expected] : cases)
		EXPECT_EQ((Catalog::Product{.id = "", .availabilityEndTime = text}).availabilityEnd(), expected)
			<< text.value_or("none");
}

TEST(CurrencyConversionChartTest, RoundsUpByTheFirstRateOfAPair) {
	const CurrencyConversionChart chart(
		{{"gems", "gold", 100}, {"gold", "gems", 0.2f}, {"gems", "dust", 0}, {"gold", "gold", 1}});
	EXPECT_EQ(chart.GetPriceForAmount("gems", "gold", 250), 3);
	EXPECT_EQ(chart.GetPriceForAmount("gold", "gems", 5), 501);
	EXPECT_EQ(chart.GetConversionResult("gems", "gold", 3), 301);
	EXPECT_FALSE(chart.CanConvertCurrency("gold", "gold"));
	EXPECT_FALSE(chart.CanConvertCurrency("dust", "gems"));
	EXPECT_THROW(chart.GetPriceForAmount("gems", "dust", 1), CurrencyConversionException);
	EXPECT_THROW(chart.GetPriceForAmount("gold", "gems", INT64_MAX), OverflowException);
}

TEST_F(StoreAndWalletTest, TheWalletFollowsTheServiceOrOnlyItsCache) {
	Start();
	EXPECT_EQ(Deduct({{"gold", 5}, {"gems", 1}}), "995 9");
	EXPECT_EQ(Convert("gems", "gold", 250), "1245 6");
	EXPECT_THAT(host->events, ElementsAre("SpendCurrency", "SpendCurrency", "ConvertCurrency"));
	EXPECT_EQ(
		services.requests("/v1/wallet/deduct").at(0).body, R"({"currencies":{"gold":5,"gems":1},"reason":"shop"})");

	EXPECT_EQ(Deduct({{"gold", 45}}, WalletUpdatePolicy::CacheOnly), "1200 6");
	EXPECT_EQ(Convert("gold", "gems", 5, WalletUpdatePolicy::CacheOnly), "699 11");
	EXPECT_TRUE(platform->wallet->AddFunds({"gift", {{"gems", 4}}}));
	EXPECT_EQ(Balance(true), "699 15");
	EXPECT_EQ(host->events.size(), 3u);
	EXPECT_EQ(Balance(false), "1245 6");
	EXPECT_EQ(platform->wallet->GetConversionCosts("gold", 250)->At("gems"), 3);
}

TEST_F(StoreAndWalletTest, AServiceMayNameTheCurrenciesInAnyOrder) {
	Start();
	constexpr const char* Balance =
		R"({"walletBalance":{"currencies":{"gems":{"type":"gems","amount":10},"gold":{"type":"gold","amount":995}}}})";
	services.Inject({.kind = FaultKind::Error, .path = "/v1/wallet/deduct", .status = 200, .body = Balance});
	EXPECT_EQ(Deduct({{"gold", 5}}), "995 10");
	EXPECT_EQ(services.requests("/v1/wallet").size(), 2u) << "the balance was requested again";
}

TEST_F(StoreAndWalletTest, ARefusedRequestChangesNothing) {
	Start();
	EXPECT_EQ(Deduct({{"gold", 5}, {"gems", 11}}),
		"InsufficientFunds: failed deducting funds for currency (gems, 11): insufficient funds (cache)");
	EXPECT_THAT(Deduct({{"ruby", -1}}), HasSubstr("UnknownCurrencyType"));
	EXPECT_THAT(Deduct({{"gold", -1}}), HasSubstr("InvalidCurrencyAmount"));
	EXPECT_THAT(Convert("gems", "gems", 1), HasSubstr("UnknownConversionRate"));
	EXPECT_THAT(Convert("gems", "gold", 1001), HasSubstr("InsufficientFunds"));
	EXPECT_THAT(Convert("gems", "gold", -50, WalletUpdatePolicy::CacheOnly), HasSubstr("InvalidCurrencyAmount"));
	EXPECT_FALSE(platform->wallet->AddFunds({"gift", {{"gold", 5}, {"gems", INT64_MAX}}}));
	EXPECT_EQ(Balance(true), "1000 10");
	EXPECT_EQ(services.requests("/v1/wallet").size(), 1u);
}

TEST_F(StoreAndWalletTest, AStoreThatIsReadyCanSell) {
	services.Inject({.kind = FaultKind::Slow, .path = "/v1/wallet/init", .count = 1, .delay = 0.3});
	std::string outcome;
	StoreOptions options{.contentGiver = host};
	options.storeInitialized = [&](const auto& store, const auto&) {
		store->Buy(
			PurchaseParams{"sword"}, [&](const auto&) { outcome = "ok"; },
			[&](const Error& error) { outcome = error.ToText(); });
	};
	Build(Builder().WithAnalytics().WithWallet({}).WithStore(options));
	WaitFor([&] { return !outcome.empty(); });
	EXPECT_EQ(outcome, "ok");
}

// Whoever signs the player in, and whatever the host's own code makes of it.
TEST_F(StoreAndWalletTest, TheSignInStartsThem) {
	const auto fail = [](const auto&) { throw Exception("a fault of the host"); };
	for (const bool isAutomatic : {true, false}) {
		int ready = 0;
		Build(Builder()
				.WithAccountManagerOptions(
					PlatformAccountManagerOptions{.disableAutomaticAuthentication = !isAutomatic})
				.WithAnalytics()
				.WithWallet({[&](const auto&, const auto& error) { ready += !error; }})
				.WithStore({.storeInitialized = [&](const auto& store, const auto&) { ready += store != nullptr; }}));
		platform->identification->playerUpdated().Bind(fail);
		platform->account->CreateOrAuthenticate(fail);
		WaitFor([&] { return ready == 2; });
	}
	EXPECT_EQ(log.Count(LogKind::Exception, "a fault of the host"), 4);
}

TEST_F(StoreAndWalletTest, AStoreWithoutAWalletStartsAtOnceAndReportsTheServicesError) {
	constexpr const char* Reason = R"({"reason":"closed"})";
	services.Inject({.kind = FaultKind::Down, .path = "/accounts"});
	services.Inject({.kind = FaultKind::Error, .path = "/v1/store-content", .count = 1, .status = 403, .body = Reason});
	std::vector<std::string> outcomes;
	for (const int start : {1, 2}) {
		Build(Builder().WithAnalytics().WithStore({.storeInitialized = [&](const auto& store, const auto& error) {
			outcomes.push_back(store ? "ready" : ToJson(error->metadata()));
		}}));
		WaitFor([&] { return std::ssize(outcomes) == start; });
	}
	EXPECT_THAT(outcomes, ElementsAre(R"({"statusCode":403,"response":"{\"reason\":\"closed\"}"})", "ready"));
}

TEST_F(StoreAndWalletTest, AWalletThatCouldNotStartSaysWhyAndStartsWithTheNextAuthentication) {
	services.Inject({.kind = FaultKind::Error, .path = "/v1/wallet/init", .count = 1, .status = 404});
	std::optional<WalletError> failure;
	Build(Builder().WithAnalytics().WithWallet({[&](const auto&, const auto& error) { failure = error; }}));
	WaitFor([&] { return failure.has_value(); });
	EXPECT_THAT(failure->reason, HasSubstr("a wallet config could not be found"));
	EXPECT_FALSE(platform->wallet->isInitialized());
	EXPECT_THAT(Balance(true), HasSubstr("NotInitialized"));
	EXPECT_TRUE(SwitchAccount({}));
	WaitFor([&] { return platform->wallet->isInitialized(); });
}

TEST_F(StoreAndWalletTest, AnAccountSwitchDoesNotStartTheWalletAgain) {
	std::vector<std::string> outcomes;
	Build(Builder().WithAnalytics().WithWallet(
		{[&](const auto&, const auto& error) { outcomes.push_back(error ? error->ToText() : "ready"); }}));
	WaitFor([&] { return !outcomes.empty(); });
	EXPECT_FALSE(SwitchAccount("guessed"));
	EXPECT_TRUE(SwitchAccount({}));
	EXPECT_THAT(outcomes, ElementsAre("ready"));
	EXPECT_FALSE(log.Has(LogKind::Error, "Ignoring request"));
}

TEST_F(StoreAndWalletTest, TheNextBuildServesARecoveredAccount) {
	const auto google = std::make_shared<DesktopSignIn>();
	google->available = true;
	google->answer = {"ana", "e30.eyJzdWIiOiJhbmEifQ.x", ""};
	const Replaced<ISignIn> signIn(google);
	SignIn();
	const std::string linkedId = accountId();
	bool isLinked = false;
	platform->account->AssociateAccountWithProvider(ProviderType::SignInWithGoogle, [&] { isLinked = true; }, {});
	WaitFor([&] { return isLinked; });
	services.Get<EconomyService>()->WalletOf(linkedId).Set("gold", 2000);

	constexpr const char* Warning = "build it again";
	for (const bool isBuiltAgain : {true, false}) {
		SignIn(Builder().WithPlayer(Guid::New().ToText())); // as on another device
		bool isRecovered = false;
		platform->account->RecoverAccountFromProvider(ProviderType::SignInWithGoogle,
			[&](const auto&) {
				isRecovered = true;
				if (isBuiltAgain) Build(Builder().WithAnalytics().WithWallet({}));
			},
			{});
		WaitFor([&] { return isRecovered && (!isBuiltAgain || platform->wallet->isInitialized()); });
		EXPECT_EQ(accountId(), linkedId);
		if (isBuiltAgain) EXPECT_EQ(Balance(true), "2000 10");
		for (int second = 0; second < 60; ++second) engine.Step(1);
		EXPECT_EQ(log.Has(LogKind::Warning, Warning), !isBuiltAgain);
	}
}

TEST_F(StoreAndWalletTest, APurchaseChargesDeliversAndReports) {
	services.Inject(
		{.kind = FaultKind::Error, .path = "/v1/store-content", .count = 7}); // more than the usual attempts
	Start();
	std::shared_ptr<const Catalog::StoreContent> shown;
	platform->store->RequestStoreContent([&](const auto& content) { shown = content; }, {});
	WaitFor([&] { return shown != nullptr; });
	host->events.clear();
	EXPECT_EQ(Buy(PurchaseParams{"crown", AnalyticsPlacement::StoreListing, {{"from", "test"}}}), "ok");
	EXPECT_EQ(shown->FindProduct("crown")->supply, 0);
	EXPECT_THAT(host->bag, ElementsAre("crown"));
	EXPECT_THAT(host->events,
		ElementsAre("BuyProductAttempted", "SpendCurrency", "SpendCurrency", "BuyProductSucceeded", "PurchaseInfo"));
	EXPECT_EQ(services.requests("/v1/products/buy").at(0).body,
		R"({"productId":"crown","customMetadata":{"from":"test","__velmora_platform_productid":"crown"}})");
	EXPECT_EQ(Balance(true), "400 9");
	EXPECT_EQ(Balance(false), "400 9");
	EXPECT_EQ(Buy(PurchaseParams{"crown"}), "ProductSupplyLimitReached");
	EXPECT_EQ(Buy(PurchaseParams{"unicorn"}), "ProductNotFound");

	std::optional offer = Catalog::Product{.id = "sword", .source = "elsewhere", .price = {{{"gold", 300}}}};
	EXPECT_EQ(Buy(offer, PurchaseParams{"sword"}), "UnrecognizedSource");
	offer->source = IStore::OfferSource;
	EXPECT_EQ(Buy(offer, PurchaseParams{"sword"}), "ok");
	EXPECT_EQ(services.requests("/v1/offers").at(0).body,
		R"({"productId":"sword","offerId":"undefined","source":"VivazazazivaRerav","customMetadata":{}})");

	offer->id = "not-in-the-catalogue";
	EXPECT_EQ(Buy(offer, PurchaseParams{offer->id}), "CurrencyConversionFailed");
	offer->price = {{{"ruby", 1}}};
	EXPECT_EQ(Buy(offer, PurchaseParams{offer->id}), "AdapterError");
	host->isBagBroken = true;
	EXPECT_EQ(Buy(PurchaseParams{"pouch"}), "500");
	EXPECT_EQ(host->events.back(), "BuyProductFailed");
}

TEST_F(StoreAndWalletTest, ABalanceThatMissedAPurchaseGivesNoMoneyBack) {
	SignIn();
	services.Get<EconomyService>()->WalletOf(accountId()).Set("gold", 2000);
	Start();
	int bought = 0;
	const auto buySlowly = [&](const char* product) {
		services.Inject({.kind = FaultKind::Error, .path = "/v1/products/buy", .count = 1, .status = 503});
		const std::size_t sent = services.requests("/v1/products/buy").size();
		platform->store->Buy(PurchaseParams{product}, [&](const auto&) { ++bought; }, {});
		WaitFor([&] { return services.requests("/v1/products/buy").size() > sent; });
	};
	buySlowly("crown");
	EXPECT_EQ(Balance(false), "1400 9");
	buySlowly("sword");
	EXPECT_EQ(Deduct({{"gold", 5}}), "1095 9");
	buySlowly("sword");
	EXPECT_EQ(Convert("gems", "gold", 250), "1045 6");
	EXPECT_EQ(bought, 3);
}

TEST_F(StoreAndWalletTest, WhoSpendsWhatIsBeingConvertedOwesNothing) {
	Start();
	services.Inject({.kind = FaultKind::Slow, .path = "/v1/wallet/convert", .count = 1, .delay = 0.3});
	services.Inject({.kind = FaultKind::Error, .path = "/v1/wallet", .method = "GET", .count = 1, .status = 403});
	bool isConverted = false;
	platform->wallet->ConvertFunds(
		"gems", "gold", 1000, "test", [&](const auto&) { isConverted = true; }, {},
		WalletUpdatePolicy::SyncCacheWithService);
	WaitFor([&] { return !services.requests("/v1/wallet/convert").empty(); });
	EXPECT_EQ(Buy(PurchaseParams{"pouch"}), "ResponseError");
	WaitFor([&] { return isConverted; });
	EXPECT_EQ(Balance(true), "2000 0");
}

TEST_F(StoreAndWalletTest, WhatIsNoLongerSoldIsNotDeliveredAgain) {
	SignIn();
	services.Get<EconomyService>()->WalletOf(accountId()).Set("gold", 5000);
	Start();
	EXPECT_EQ(Buy(PurchaseParams{"crown"}), "ok");
	EXPECT_EQ(Buy(PurchaseParams{"crown"}), "ProductSupplyLimitReached");
	EXPECT_THAT(host->bag, ElementsAre("crown"));

	services.Inject({.kind = FaultKind::Error, .path = "/v1/products", .status = 404});
	services.Inject({.kind = FaultKind::Error,
		.path = "/v1/store-content",
		.status = 200,
		.body = R"({"storeContent":{"products":[]}})"});
	EXPECT_EQ(Buy(PurchaseParams{"sword"}), "ResponseError");
	WaitFor([&] { return platform->store->GetStoreContent()->products.empty(); });
	EXPECT_EQ(Buy(PurchaseParams{"sword"}), "ProductNotFound");
	EXPECT_THAT(host->bag, ElementsAre("crown", "sword"));
}

TEST_F(StoreAndWalletTest, ACatalogueThatMissedAPurchaseSellsNothingTwice) {
	SignIn();
	services.Get<EconomyService>()->WalletOf(accountId()).Set("gold", 5000);
	Start();
	services.Inject({.kind = FaultKind::Slow, .path = "/v1/store-content", .count = 1, .delay = 0.3});
	const std::size_t sent = services.requests("/v1/store-content").size();
	bool isFetched = false;
	platform->store->RequestStoreContent([&](const auto&) { isFetched = true; }, {});
	WaitFor([&] { return services.requests("/v1/store-content").size() > sent; });
	EXPECT_EQ(Buy(PurchaseParams{"crown"}), "ok");
	WaitFor([&] { return isFetched; });
	EXPECT_EQ(Buy(PurchaseParams{"crown"}), "ProductSupplyLimitReached");
	EXPECT_THAT(host->bag, ElementsAre("crown"));
}

TEST_F(StoreAndWalletTest, BoughtCurrencyCanBeSpentAtOnce) {
	Start();
	host->wallet = platform->wallet.get();
	Deduct({{"gold", 800}});
	EXPECT_EQ(Buy(PurchaseParams{"pouch"}), "ok");
	EXPECT_EQ(Buy(PurchaseParams{"sword"}), "ok");
	EXPECT_EQ(Balance(true), "150 8");
	EXPECT_EQ(Balance(false), "150 8");
}

TEST_F(StoreAndWalletTest, ALateBalanceUndoesNoPurchase) {
	Start();
	host->wallet = platform->wallet.get();
	for (const bool isOnline : {true, false}) {
		services.Inject({.kind = FaultKind::Slow, .path = "/v1/wallet", .method = "GET", .count = 1, .delay = 0.3});
		const std::size_t sent = services.requests("/v1/wallet").size();
		std::string late;
		platform->wallet->GetWalletBalance(
			[&](const auto& balance) { late = ToText(balance.currencies.At("gold").amount); },
			[&](const auto&) { late = "failed"; }, false);
		WaitFor([&] { return services.requests("/v1/wallet").size() > sent; });
		if (!isOnline)
			services.Inject(
				{.kind = FaultKind::Error, .path = "/v1/wallet", .method = "GET", .count = 1, .status = 403});
		EXPECT_EQ(Buy(PurchaseParams{"pouch"}), "ok");
		const std::string bought = Balance(true);
		WaitFor([&] { return !late.empty(); });
		EXPECT_EQ(Balance(true), bought);
		EXPECT_EQ(late, isOnline ? bought.substr(0, bought.find(' ')) : "failed");
	}
}

TEST_F(StoreAndWalletTest, ReadsDoNotRepeatEachOther) {
	Start();
	const std::size_t before = services.requests("/v1/wallet").size();
	int answers = 0;
	for (int i = 0; i < 5; ++i) platform->wallet->GetWalletBalance([&](const auto&) { ++answers; }, {}, false);
	WaitFor([&] { return answers == 5; });
	EXPECT_EQ(services.requests("/v1/wallet").size() - before, 5u);
}

TEST_F(StoreAndWalletTest, ALostResponseCostsNobodyTwice) {
	Start();
	services.Inject({FaultKind::Cut, "/v1/products/buy", "POST", 1});
	EXPECT_EQ(Buy(PurchaseParams{"sword"}), "ResponseError");
	services.Inject({FaultKind::Cut, "/v1/wallet/deduct", "POST", 1});
	EXPECT_THAT(Deduct({{"gold", 100}}), HasSubstr("the service may have done it"));
	EXPECT_EQ(Balance(false), "600 10");
}

TEST_F(StoreAndWalletTest, ConversionRatesOutliveAResponseWithoutThem) {
	Start();
	services.Inject(
		{.kind = FaultKind::Error, .path = "/v1/wallet/conversions", .count = 1, .status = 200, .body = "{}"});
	bool hasFailed = false;
	platform->wallet->GetConversionRates({}, [&](const auto&) { hasFailed = true; }, false);
	WaitFor([&] { return hasFailed; });
	EXPECT_EQ(Convert("gems", "gold", 250), "1250 7");
}

TEST_F(StoreAndWalletTest, NothingIsSoldAfterTheEnd) {
	Start();
	platform->Dispose();
	platform->store->Buy(PurchaseParams{"sword"}, {}, {});
	EXPECT_THAT(host->bag, testing::IsEmpty());
	EXPECT_EQ(host->events, std::vector<std::string>{"BuyProductAttempted"});
}

// The platform's own converter has no source currency, so the host brings one that has.
std::shared_ptr<WalletProvider> StoreAndWalletTest::StartWithConverter(std::int64_t gold, std::int64_t gems) {
	SignIn(Builder().WithAnalytics());
	services.Get<EconomyService>()->WalletOf(accountId()) = {{"gold", gold}, {"gems", gems}};
	Start();
	const auto& core = static_cast<VelmoraPlatform&>(*platform);
	const auto networking = std::dynamic_pointer_cast<IPlatformNetworkingInternal>(core.networkClient);
	const auto wallet = Make<WalletProvider>(
		Make<WalletHandler>(networking), WalletAnalyticsSender(core.analytics, core.threading), core.logger);
	Await(wallet->Initialize());
	platform->store = Make<Store>(
		Make<StoreProvider>(Make<StoreHandler>(networking), StoreAnalyticsSender(core.analytics, core.threading)),
		core.logger);
	static_cast<Store&>(*platform->store)
		.Initialize({host, std::make_shared<CurrencyCharger>(wallet), Make<CurrencyConverter>(wallet, "gems"), host});
	WaitFor([&] { return platform->store->isInitialized(); });
	return wallet;
}

TEST_F(StoreAndWalletTest, APlayerShortOfGoldIsOfferedAConversion) {
	StartWithConverter(50, 10);
	host->accepts = false;
	EXPECT_EQ(Buy(PurchaseParams{"sword"}), "CurrencyConversionDeclined");
	EXPECT_EQ(host->question, "3(gems) -> 250(gold)");
	host->accepts = true;
	services.Inject({.kind = FaultKind::Error, .path = "/v1/wallet/convert", .count = 1, .status = 409});
	EXPECT_EQ(Buy(PurchaseParams{"sword"}), "CurrencyConversionFailed");
	EXPECT_EQ(Buy(PurchaseParams{"sword"}), "ok");
	EXPECT_THAT(host->last["BuyProductSucceeded"], HasSubstr("converted_currencies"));
	EXPECT_EQ(Balance(false), "0 7");
}

TEST_F(StoreAndWalletTest, MoneyThatComesInDuringTheQuestionSpoilsNoPurchase) {
	for (const int income : {1, 250}) {
		const auto wallet = StartWithConverter(50, 10);
		std::vector<Callback<>> questions;
		host->openQuestions = &questions;
		std::string outcome;
		platform->store->Buy(
			PurchaseParams{"sword"}, [&](const auto&) { outcome = "ok"; },
			[&](const Error& error) { outcome = error.code(); });
		wallet->cache().EarnCurrency("gold", income);
		services.Get<EconomyService>()->WalletOf(accountId()).Set("gold", 50 + income);
		questions.at(0)();
		WaitFor([&] { return !outcome.empty(); });
		EXPECT_EQ(outcome, "ok");
		EXPECT_EQ(wallet->cache().Currency("gems"), income == 250 ? 10 : 7);
	}
}

TEST_F(StoreAndWalletTest, TheLastPieceIsSoldOnceHoweverManyQuestionsAreOpen) {
	StartWithConverter(0, 30);
	std::vector<Callback<>> questions;
	host->openQuestions = &questions;
	std::vector<std::string> outcomes;
	for (int tap = 0; tap < 2; ++tap) {
		platform->store->Buy(
			PurchaseParams{"crown"}, [&](const auto&) { outcomes.push_back("ok"); },
			[&](const Error& error) { outcomes.push_back(error.code()); });
	}
	ASSERT_EQ(questions.size(), 2u);
	for (const auto& accept : questions) accept();
	WaitFor([&] { return outcomes.size() == 2; });
	EXPECT_THAT(outcomes, testing::UnorderedElementsAre("ok", "ProductSupplyLimitReached"));
	EXPECT_THAT(host->bag, ElementsAre("crown"));
}

// The model: the service charges at most once for each purchase, the device always.
void StoreAndWalletTest::BuyUnderFaults(int purchases) {
	constexpr std::int64_t Price = 300;
	const std::int64_t start = 3 * Price * purchases;
	SignIn();
	services.Get<EconomyService>()->WalletOf(accountId()).Set("gold", start);
	Start();
	RandomEngine random(7);
	std::int64_t charges = 0;
	for (int purchase = 1; purchase <= purchases; ++purchase) {
		struct Case {
			std::optional<Fault> fault;
			const char* outcome;
			int charges;
		};
		const Case cases[] = {{{}, "ok", 1}, {Fault{FaultKind::Error, "/v1/products", {}, 2}, "ok", 1},
			{Fault{FaultKind::Cut, "/v1/products", {}, 1}, "ResponseError", 1},
			{Fault{FaultKind::Garbage, "/v1/products", {}, 1}, "ResponseError", 1},
			{Fault{FaultKind::Error, "/v1/products", {}, 1, 0, 409}, "ResponseError", 0}};
		const Case& drawn = cases[random.Range(0, static_cast<std::int32_t>(std::size(cases)))];
		if (drawn.fault) services.Inject(*drawn.fault);
		ASSERT_EQ(Buy(PurchaseParams{"sword"}), drawn.outcome) << purchase;
		charges += drawn.charges;
	}
	EXPECT_EQ(std::ssize(host->bag), purchases);
	EXPECT_EQ(Balance(true), Format("{0} 10", start - Price * purchases));
	EXPECT_EQ(Balance(false), Format("{0} 10", start - Price * charges));
}

TEST_F(StoreAndWalletTest, PurchasesUnderFaultsEndOnceAndAddUp) { BuyUnderFaults(40); }

using EconomyLong = StoreAndWalletTest;
TEST_F(EconomyLong, PurchasesUnderFaultsEndOnceAndAddUp) { BuyUnderFaults(10'000); }

} // namespace
