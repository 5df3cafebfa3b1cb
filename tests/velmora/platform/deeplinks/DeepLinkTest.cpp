#include "kit/OnlineFixture.h"
#include "velmora/engine/Time.h"
#include "velmora/engine/phone/desktop/DesktopLinks.h"
#include "velmora/platform/core/Failures.h"
#include "velmora/platform/deeplinks/DeepLinkService.h"

namespace {

struct Gift {
	int gems = 0;
	void List(Members& m) { m("gems", gems); }
};

class DeepLinkTest : public OnlineFixture {
protected:
	DeepLinkService& Start() { return static_cast<DeepLinkService&>(*SignIn(Builder().WithDeepLink())->deepLink); }

	std::shared_ptr<DesktopLinks> links = std::make_shared<DesktopLinks>();
	Replaced<ILinks> replaced{links};
};

TEST(ShortLinkIdTest, IsTheLastSegmentOnOneOfTheDomains) {
	const std::pair<const char*, const char*> cases[] = {{"https://links.test/Ab12", "Ab12"},
		{"critters://links.test/Ab12", "Ab12"}, {"critters://other.test/Ab12", ""},
		{"https://LINKS.test/x/Ab12/?a=/b#c/d", "Ab12"}, {"https://links.test/", ""}, {"https://links.test?a=/b", ""},
		{"https://evil.test/Ab12", ""}, {"https://links.test@evil.test/Ab12", ""}, {"links.test/Ab12", ""}, {"", ""}};
	for (const auto& [url, id] : cases)
		EXPECT_EQ(DeepLinkService::GetShortLinkIdFromUrl({{"links.test"}}, url), id) << url;
}

TEST_F(DeepLinkTest, ALinkCarriesItsPayloadToWhoeverOpensIt) {
	auto& service = Start();
	const std::string gift = Await(service.GenerateLink("gift", Gift{5}, {.secondsToExpire = -5})).value().shortLink;
	const std::string misfit = Await(service.GenerateLink("gift", std::vector{1})).value().shortLink;
	EXPECT_THAT(services.requests("/deeplink").at(0).body,
		testing::EndsWith(R"("action_id":"gift","payload":"{\"gems\":5}","seconds_to_expire":0})"));

	std::vector<int> received;
	int opened = 0;
	service.Subscribe<Gift>("gift", [&](const Gift& payload) { received.push_back(payload.gems); });
	service.onDeepLink().Bind([&](const DeepLink&) { ++opened; });
	for (const std::string& url : {std::string("https://links.test/.."), misfit, gift}) links->Open(url);
	WaitFor([&] { return opened == 2; });
	EXPECT_EQ(received, std::vector{5});

	const Replaced<ILinks> launched(std::make_shared<DesktopLinks>(gift));
	auto& next = Start();
	WaitFor([&] { return next.GetSessionParameter<Gift>("gift").has_value(); });

	services.Inject({FaultKind::Garbage, "/deeplink"});
	EXPECT_THAT(MessageOfFailure(Await(next.GenerateLink("gift", Gift{})).exception()),
		testing::StartsWith("Failed to create the deep link: Status Code: 200"));
}

TEST_F(DeepLinkTest, ALinkIsKeptUntilItIsResolvedAndDeliveredOnce) {
	const std::string gift = Await(Start().GenerateLink("gift", Gift{5})).value().shortLink;
	const Fault outages[] = {{.kind = FaultKind::Down, .path = "/deeplink/"},
		{.kind = FaultKind::Error, .path = "/deeplink/", .status = 401},
		{.kind = FaultKind::Error, .path = "/deeplink/", .status = 404},
		{.kind = FaultKind::Error, .path = "/deeplink/", .status = 200, .body = "<!DOCTYPE html>Welcome"},
		{.kind = FaultKind::Error, .path = "/deeplink/", .status = 404, .body = "<!DOCTYPE html>Welcome"}};
	for (const Fault& outage : outages) {
		SCOPED_TRACE(NameOf(outage.kind) + std::to_string(outage.status));
		const auto launched = std::make_shared<DesktopLinks>(gift);
		const Replaced<ILinks> replacedAgain(launched);
		int gems = 0;
		const auto restart = [&] {
			auto& service = Start();
			service.Subscribe<Gift>("gift", [&](const Gift& payload) { gems += payload.gems; });
			return &service;
		};
		services.Inject(outage);
		restart();
		const int warnings = log.Count(LogKind::Warning, "[DeepLink]");
		launched->Open(gift); // the player taps it again
		WaitFor([&] { return log.Count(LogKind::Warning, "[DeepLink]") > warnings; });
		restart();
		services.ClearFaults();
		WaitFor([&] { return gems > 0; });
		const std::size_t sent = services.requests("/deeplink/").size();
		EXPECT_TRUE(Await(restart()->GenerateLink("other", Gift{})).IsSuccessful());
		EXPECT_EQ(services.requests("/deeplink/").size(), sent);
		EXPECT_EQ(gems, 5);
	}
}

TEST_F(DeepLinkTest, ALinkThatTheServiceGoesOnRefusingIsDropped) {
	Start();
	links->Open("https://links.test/unknown");
	WaitFor([this] { return links->unhandled().empty(); });
	EXPECT_GE(services.requests("/deeplink/").size(), 2u);
}

TEST_F(DeepLinkTest, LinksOfOthersAreLeftToTheHost) {
	const std::vector<std::string> own{"mygame://shop/hats", "mygame://shop/boots"};
	const std::string gift = Await(Start().GenerateLink("gift", Gift{5})).value().shortLink;
	const auto launched = std::make_shared<DesktopLinks>(own[0]);
	const Replaced<ILinks> replacedAgain(launched);
	auto& service = Start();
	launched->Open(gift);
	launched->Open(own[1]);
	WaitFor([&] { return service.GetSessionParameter<Gift>("gift").has_value(); });
	EXPECT_EQ(launched->unhandled(), own);
}

TEST_F(DeepLinkTest, SeveralLinksAreTriedAgainMoreAndMoreSeldom) {
	auto& service = Start();
	const std::string urls[] = {Await(service.GenerateLink("gift", Gift{1})).value().shortLink,
		Await(service.GenerateLink("gift", Gift{2})).value().shortLink};
	services.Inject({.kind = FaultKind::Error, .path = "/deeplink/", .status = 404, .body = "<!DOCTYPE html>Welcome"});
	const std::size_t before = services.requests("/deeplink/").size();
	const double start = Clock().gameTime;
	for (const std::string& url : urls) links->Open(url);
	WaitFor([&] { return services.requests("/deeplink/").size() >= before + 14; });
	EXPECT_GE(Clock().gameTime - start, 5 + 10 + 20 + 40 + 80 + 160);
}

TEST_F(DeepLinkTest, TheInstallIsReportedUntilItIsAccepted) {
	services.Inject({.kind = FaultKind::Error, .path = "/install", .count = 1, .status = 400});
	Start();
	WaitFor([&] { return services.requests("/install").size() == 1; });
	Start();
	WaitFor([] { return PlayerPrefsProvider().HasKey("Platform_DeepLinkService_InstallEventSent"); });
	EXPECT_TRUE(Await(Start().DeleteInstalls()).IsSuccessful());
	EXPECT_EQ(services.requests("/install").size(), 3u);
	EXPECT_NE(services.requests("/installs").at(0).Parameter("gaid"), "");
}

} // namespace
