#include "kit/ScopedTimeZone.h"
#include "kit/TestClock.h"
#include "velmora/platform/popups/PopupsFixture.h"
#include "velmora/platform/popups/api/SnakeCaseSerializer.h"
#include "velmora/platform/popups/controllers/OfferPopupData.h"
#include "velmora/platform/popups/display/OffersManager.h"
#include "velmora/platform/popups/offers/Algorithm.h"
#include "velmora/platform/popups/offers/OffersTool.h"

using namespace velmora::Popups;

class OffersTest : public PopupsFixture {};

TEST_F(OffersTest, OnlyOffersThatCanBeSoldAreValid) {
	for (const char* offer :
		{R"({"id":"good","products":[{"id":"a","price":{"sku":"s"},"initialSupply":2,"supply":1}]})",
			R"({"id":"soldOut","products":[{"id":"b","price":{"sku":"s"},"initialSupply":2}]})",
			R"({"id":"free","products":[{"id":"c"}]})", R"({"id":"empty","products":[]})"})
		services.Get<PopupService>()->AddOffer(JsonValue::Parse(offer));
	Start();
	OffersModule& offers = service().offersTool().offersModule();
	Texts reasons;
	offers.onOfferNotValid.Bind([&](const OfferNotValidArgs& refused) { reasons.push_back(refused.message); });
	offers.GetOffers({}, {});
	WaitFor([&] { return !offers.offers().empty(); });
	EXPECT_EQ(offers.offers().size(), 1u);
	EXPECT_EQ(reasons,
		(Texts{"OffersManager: ValidateOffers: Offer supply not available", "Product c price is null",
			"Offer empty list of products is empty"}));
	EXPECT_EQ(host->events["liveops_sdk:offers:offer_valid"].at(0).At("is_valid"), "True");
}

TEST_F(OffersTest, AListThatCannotBeUsedIsAnError) {
	struct UnreadyStore : PopupHost {
		std::string GetLocalizedPriceFromSku(const std::string&) override { throw Exception("no prices yet"); }
	};
	options.popupGameHandler = std::make_shared<UnreadyStore>();
	for (const char* offer :
		{R"({"id":"o","products":[{"id":"a","price":{"sku":"s"},"initialSupply":2,"supply":1}]})", R"({"id":""})"})
		services.Get<PopupService>()->AddOffer(JsonValue::Parse(offer));
	Start();
	int successes = 0;
	int errors = 0;
	const auto onSuccess = [&](const auto&) { ++successes; };
	const auto onError = [&](const auto&) { ++errors; };
	service().configuration().apiClient->offersHandler().GetOffers("en", onSuccess, onError);
	service().offersTool().offersModule().GetOffers(onSuccess, onError);
	WaitFor([&] { return successes + errors == 2; });
	EXPECT_EQ(errors, 2);
}

TEST_F(OffersTest, FetchedOffersServeForTenMinutes) {
	TestClock clock;
	services.Get<PopupService>()->AddOffer(JsonValue::Parse(R"({"id":"o"})"));
	Start();
	const auto cachedCount = [this] {
		std::size_t count = 0;
		platform->offers->GetCache([&](const IOffers::OffersById& offers) { count = offers.size(); }, {});
		return count;
	};
	WaitFor([&] { return cachedCount() == 1; });
	clock.Pass(599);
	std::string traceId;
	service().configuration().apiClient->offersHandler().GetOffers(
		"en", [&](const OnGetOffersSuccessData& data) { traceId = data.traceId; }, {});
	EXPECT_EQ(traceId, "cached_offers");
	services.Get<PopupService>()->AddOffer(JsonValue::Parse(R"({"id":"new"})"));
	tool().ReloadOffers(); // it comes every ten minutes, a moment before they expire
	WaitFor([&] { return cachedCount() == 2; });
	clock.Pass(599);
	EXPECT_EQ(cachedCount(), 2u);
	clock.Pass(1);
	EXPECT_EQ(cachedCount(), 0u);
}

TEST_F(OffersTest, OnlyEventsOnTheAllowListAreSent) {
	Start();
	EXPECT_EQ(host->Count("offers:time_to_initialize_liveops_sdk"), 1u);
	AnalyticsWrapper analytics(service().configuration().analyticsHandler);
	const std::string event = "offers:queue_options_null";
	analytics.SendEvent(event);
	analytics.SetAllowList({event});
	analytics.SendEvent(event, {{"sdk_version", "mine"}});
	ASSERT_EQ(host->Count(event), 1u);
	EXPECT_EQ(host->events[event][0].At("sdk_version"), "2.5.0");
}

TEST(OfferLists, AreSearchedAndSplitInOrder) {
	const std::vector list{1, 2, 3, 4, 2};
	const auto isEven = [](int number) { return number % 2 == 0; };
	EXPECT_EQ(Algorithm::FindIf([](int number) { return number > 2; }, list), 3);
	EXPECT_EQ(Algorithm::FindIf(isEven, std::vector<int>()), std::nullopt);
	EXPECT_EQ(Algorithm::IndexOf(list, 2), 1);
	EXPECT_EQ(Algorithm::IndexOf(list, 9), -1);
	const auto [included, excluded] = Algorithm::SeparateBy(isEven, list);
	EXPECT_EQ(included, (std::vector{2, 4, 2}));
	EXPECT_EQ(excluded, (std::vector{1, 3}));
	EXPECT_THROW(Algorithm::SeparateBy({}, list), ArgumentException);

	const auto evens = Algorithm::FilterBy(isEven, list);
	for (int pass = 0; pass < 2; ++pass) EXPECT_EQ(Algorithm::ToList(evens), included);
}

TEST(OfferLists, SequencesWorkOnlyWhileTheyAreWalked) {
	int calls = 0;
	const auto counted = Algorithm::Generate<int>([&] { return ++calls; }, 3);
	EXPECT_EQ(calls, 0);
	EXPECT_EQ(Algorithm::ToList(counted), (std::vector{1, 2, 3}));
	EXPECT_EQ(Algorithm::ToList(std::optional<Sequence<int>>()), std::nullopt);

	std::vector list{1, 2};
	const auto unfiltered = Algorithm::FilterBy({}, list);
	EXPECT_THROW(unfiltered.begin(), ArgumentException);
	const auto texts = Algorithm::Transform<int, std::string>(list, [](int number) { return ToText(number); });
	list.push_back(3);
	EXPECT_EQ(Algorithm::ToList(texts), (Texts{"1", "2"}));
}

TEST(SnakeCaseSerializer, ConvertsNeitherNamesOfTheirOwnNorTheKeysOfMaps) {
	using Responses = OrderedMap<std::string, std::vector<std::optional<OnGetOffersSuccessData>>>;
	const auto read = SnakeCaseSerializer::Deserialize<Responses>(R"({"by_Key":[null,
		{"trace_id":"t","TraceId":"no","offers":[{"rawMetadata":"m","raw_metadata":"no"}]}]})");
	const OnGetOffersSuccessData& data = read.At("by_Key").at(1).value();
	EXPECT_EQ(data.traceId, "t");
	EXPECT_EQ(data.offers.at(0).rawMetadata, "m");
	EXPECT_THROW(SnakeCaseSerializer::Deserialize<OnGetOffersSuccessData>(R"({"offers":7})"), JsonException);
}

TEST_F(OffersTest, TheDatesOfAnOfferAreLocalUnlessTheyNameAZone) {
	const TestClock clock; // noon in UTC
	Popup popup;
	const ScopedTimeZone zone("LOCAL-5");
	const std::tuple<const char*, const char*, bool> cases[] = {
		{"2025-06-01T12:00:00Z", "2025-06-01T14:00:00+02:00", true},
		{"2025-06-01T16:00:00Z", "", false},
		{"2025-06-01T16:00:00", "no date", true},
		{"", "2025-06-01T16:00:00", false},
	};
	for (const auto& [start, end, isActive] : cases) {
		popup.startDate = start;
		popup.endDate = end;
		EXPECT_EQ(OffersManager::IsPopupActive(PersonalOfferPopupData(popup)), isActive) << start << " to " << end;
	}
}

TEST_F(OffersTest, AProductIdCannotLeaveTheSupplyFolder) {
	const OffersDataSynchronizer synchronizer(Build()->logger);
	synchronizer.SaveSharedOfferDataResource({"../out", "sku", "", 5, 3});
	EXPECT_FALSE(Files::Exists(Folders::Current().persistent + "/offers/out.txt"));
	EXPECT_EQ(synchronizer.ParseOfferSupply("../out"), -1);
}
