#include "kit/TestDevice.h"
#include "services/JourneyService.h"
#include "velmora/base/bytes/Hash.h"
#include "velmora/engine/device/AppLifecycle.h"
#include "velmora/engine/ui/Button.h"
#include "velmora/platform/crosspromo/ICrossPromoServiceInternal.h"
#include "velmora/platform/journeys/PlayerJourneyOptions.h"
#include "velmora/platform/journeys/PushChannel.h"
#include "velmora/platform/liveops/LiveOpsOptions.h"
#include "velmora/platform/popups/PopupsFixture.h"
#include "velmora/platform/popups/offers/OffersDataSynchronizer.h"

#include <random>
#include <set>
#include <thread>

using namespace velmora::Popups;

namespace {

constexpr int Courses = 300;
constexpr const char* Ids[] = {"news", "tip", "sale", "duo", "limited", "picture"};
constexpr char Pixel[] =
	"iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==";

// A game whose handlers may throw now and then.
struct Whims : PopupHost {
	bool MayGameShowPopups() override { return Return(mayShow); }
	bool ValidatePopup(const Popup*, const Offer*) override { return Return(true); }
	std::string GetLocalizedPriceFromSku(const std::string&) override { return Return(price); }
	template<class T>
	T Return(T answer) {
		if (throws && ++calls % 3 > 0) throw Exception("the game's fault");
		return answer;
	}

	std::string price = "$1";
	bool throws = false;
	int calls = 0;
};

} // namespace

// Random courses of popups, journeys and promotions. A host may rely on this: each request ends, no popup is shown more
// often than it was requested, each journey goes on once all is well again, and each tap counts once.
class PopupCoursesLong : public PopupsFixture {
protected:
	PopupCoursesLong() {
		options.popupGameHandler = game;
		services.Get<PopupService>()->AddImage("hero.png", FromBase64(Pixel));
		const std::string link = "<a href='popuptool://claim' style='width:50%;height:10%'>Claim</a>";
		const auto products = [](const char* category, const char* list) {
			return Format(R"({{"category":"CATEGORY_{0}_OFFER","offers":[{1}]}})", category, list);
		};
		Define("news");
		Define("tip");
		Define("sale", products("PERSONAL", R"({"id":"p1","price":{"sku":"a"}})"));
		Define("duo", products("DECOY", R"({"id":"p2","price":{"sku":"a"}},{"id":"p3","price":{"sku":"b"}})"));
		Define("limited", products("PERSONAL", R"({"id":"p4","price":{"sku":"c"},"initialSupply":9,"supply":9})"));
		Define("picture",
			Format(R"({{"images":[{{"key":"hero.png","templateKey":"hero","url":"{0}"}}],"html":"<body>{1}</body>"}})",
				services.url("/popup-images/hero.png"), "<img src='{{hero}}'/>" + link));
		JsonValue rules = JsonValue::Parse(R"({"triggers":[]})");
		for (int number = 0; const char* id : Ids) {
			JsonValue action;
			action["id"] = ++number;
			action["type"] = "liveops-popup";
			action["payload"] = Format(R"({{"popupId":"{0}"}})", id);
			rules["actions"].Add(action);
		}
		services.Get<PopupService>()->SetRules(rules);
	}

	void Launch() {
		if (platform) platform->Dispose();
		folder.RestartProcess();
		requests.clear();
		states.clear();
		hasEnded = false;
		SignIn(Builder()
				.WithAnalytics()
				.WithLiveOps({1, "token"})
				.WithPopupOffers(options)
				.WithDeepLink()
				.WithPlayerJourney({.playerJourneyMetagameAdapter = channel})
				.WithCrossPromo());
		auto& popups = dynamic_cast<IPopupsInternal&>(*platform->popups);
		popups.onPopupEnded().Bind([this](const PopupEnd& end) {
			requests.erase(end.popupId);
			if (end.reason.empty()) ++shows[end.popupId];
		});
		popups.onPopupDelivered().Bind([this] {
			if (std::exchange(endsWhenShown, false)) {
				hasEnded = true;
				platform->Dispose();
			}
			if (game->throws) throw Exception("the game's fault");
		});
	}

	void PushState(bool isLate) {
		if (!isLate || states.empty()) states.push_back(services.Get<JourneyService>()->StateOf(accountId()).Write());
		channel->Push(states[isLate ? random() % states.size() : states.size() - 1]);
	}
	void AddAction(const std::string& popupId) {
		++wanted[popupId];
		const std::string id = "a" + ToText(++actions);
		services.Get<JourneyService>()->offered.push_back(random() % 3 > 0
				? JourneyService::Step{"", id, "popup", Format(R"({{"id":"{0}"}})", popupId)}
				: JourneyService::Step{
					  "", id, "crossPromoReward", Format(R"({{"popupId":"{0}","clickLinkId":"{1}"}})", popupId, link)});
	}
	void ChangeOffer(bool isOver) {
		if (const auto data = tool().TryGetPopupData("sale"))
			(isOver ? data->endDate : data->startDate) = DateTime::UtcNow().AddDays(isOver ? -1 : 1);
	}
	void SetSupply(int supply) {
		OffersDataSynchronizer(platform->logger).SaveSharedOfferDataResource({"p4", "c", "", 9, supply});
	}
	void InjectFault() {
		const FaultKind kinds[] = {FaultKind::Error, FaultKind::Cut, FaultKind::Down, FaultKind::Slow};
		const char* paths[] = {
			"/api/v1/journey-instances", "/popup-images", "/api/v1/player", "/api/v1/games", "/cross-promo"};
		services.Inject({.kind = kinds[random() % 4], .path = paths[random() % 5], .count = 4, .delay = 0.003});
	}

	void Whim() {
		const std::string id = Ids[random() % std::size(Ids)];
		const std::pair<const char*, std::function<void()>> whims[] = {
			{"an action", [&] { AddAction(id); }},
			{"an action", [&] { AddAction(id); }},
			{"a state", [&] { PushState(false); }},
			{"a state", [&] { PushState(false); }},
			{"a late state", [&] { PushState(true); }},
			{"the foreground", [] { AppLifecycle::Current().RaiseForeground(); }},
			{"a request", [&] { Request(id); }},
			{"a request", [&] { Request(id); }},
			{"a request", [&] { Request(id); }},
			{"hiding", [&] { tool().HidePopup(); }},
			{"a tap", [&] { Tap(); }},
			{"a round", [&] { game->mayShow = !game->mayShow; }},
			{"the price", [&] { game->price = game->price.empty() ? "$1" : ""; }},
			{"throwing", [&] { game->throws = !game->throws; }},
			{"a restart", [&] { hasEnded = true; }},
			{"an end when shown", [&] { endsWhenShown = true; }},
			{"a fault", [&] { InjectFault(); }},
			{"no faults", [&] { services.ClearFaults(); }},
			{"the supply", [&] { SetSupply(random() % 2 * 9); }},
			{"an offer's time", [&] { ChangeOffer(random() % 2); }},
			{"the network", [&] { tool().SetNetworkEnabled(!tool().isNetworkEnabled()); }},
		};
		const auto& [name, whim] = whims[random() % std::size(whims)];
		trace += std::string(name) + " (" + id + "), ";
		whim();
		for (auto tenths = random() % 12 + 2; tenths > 0; --tenths) {
			engine.Step(0.1);
			std::this_thread::sleep_for(std::chrono::microseconds(random() % 200));
		}
		if (hasEnded) Launch();
	}
	void Request(const std::string& id) {
		++wanted[id];
		requests.insert(id);
		tool().ShowPopup(id, {});
	}
	void Tap() {
		Button* button = engine.world.Find<Button>();
		if (!button) return;
		++taps;
		button->OnSubmit();
	}

	// All is well again: the player closes what they see, and the journeys' state comes now and then.
	bool Settle() {
		services.ClearFaults();
		game->mayShow = true;
		game->price = "$1";
		game->throws = endsWhenShown = false;
		SetSupply(9);
		if (const auto data = tool().TryGetPopupData("sale")) data->startDate = data->endDate = {};
		tool().SetNetworkEnabled(true);
		for (int step = 0; step < 3000; ++step) {
			engine.Step(0.5);
			std::this_thread::sleep_for(std::chrono::microseconds(200));
			if (step % 3 == 0 && tool().popupVisible()) tool().HidePopup();
			if (step % 60 == 0) PushState(false);
			const bool isIdle = requests.empty() && !tool().hasPendingPopups() && !tool().popupVisible();
			if (step > 8 && isIdle && services.Get<JourneyService>()->offered.empty()) return true;
		}
		return false;
	}

	void Play(unsigned seed) {
		random.seed(seed);
		trace.clear();
		shows = wanted = {};
		game->actions.clear();
		taps = 0;
		for (auto steps = 5 + random() % 25; steps > 0; --steps) Whim();
		const bool isSettled = Settle();
		EXPECT_TRUE(isSettled) << "stands still";
		for (const auto& [id, count] : shows) EXPECT_LE(count, wanted[id]) << id;
		EXPECT_EQ(std::ssize(game->actions), taps);
		if (isSettled) return;
		services.Get<JourneyService>()->offered.clear();
		Launch();
	}

	const std::shared_ptr<Whims> game = std::make_shared<Whims>();
	const std::shared_ptr<PlayerJourney::PushChannel> channel = std::make_shared<PlayerJourney::PushChannel>();
	TestDevice device;
	std::mt19937 random;
	std::string link, trace;
	Texts states; // that were sent since the start
	std::set<std::string> requests; // of the game, that have not ended
	std::map<std::string, int> shows, wanted;
	int actions = 0, taps = 0;
	bool endsWhenShown = false, hasEnded = false;
};

TEST_F(PopupCoursesLong, NothingStandsStillOrComesTwice) {
	Launch();
	auto& crossPromo = static_cast<ICrossPromoServiceInternal&>(*platform->crossPromo);
	const auto campaign = Await(crossPromo.CreateCampaign({.mmpViewUrl = services.url("/public/partner/news")}));
	link = Await(crossPromo.GenerateClickLink(campaign.value().id, {}, 360000)).value().id;
	for (int seed = 1; seed <= Courses; ++seed) {
		Play(seed);
		if (HasFailure()) FAIL() << "Course " << seed << ": " << trace;
	}
}
