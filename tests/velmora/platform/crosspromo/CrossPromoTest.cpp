#include "kit/AnalyticsLog.h"
#include "kit/OnlineFixture.h"
#include "kit/TestClock.h"
#include "kit/TestDevice.h"
#include "velmora/engine/device/Files.h"
#include "velmora/engine/device/Folders.h"
#include "velmora/platform/analytics/AnalyticsOptions.h"
#include "velmora/platform/core/Failures.h"
#include "velmora/platform/crosspromo/ICrossPromoServiceInternal.h"
#include "velmora/platform/crosspromo/popups/ICrossPromoActionDelegate.h"
#include "velmora/platform/crosspromo/popups/ICrossPromoEventSource.h"
#include "velmora/platform/device/QJXAppsInfo.h"

using ClickLink = ICrossPromoService::ClickLink;
using Texts = std::vector<std::string>;

namespace {

// A game that shows promotions by its own means.
struct Source : ICrossPromoEventSource {
	void Dispose() override { isDisposed = true; }
	IEventBinder<CrossPromoTrigger>& onCrossPromoTriggered() override { return triggered; }
	IEventBinder<std::string>& onPopupDelivered() override { return delivered; }
	IEventBinder<std::string>& onPopupClicked() override { return clicked; }

	BindableEvent<CrossPromoTrigger> triggered{true};
	BindableEvent<std::string> delivered{true};
	BindableEvent<std::string> clicked{true};
	bool isDisposed = false;
};

struct Delegate : Owned, ICrossPromoActionDelegate {
	void Dispose() override {}
	Task<bool> ShowPopup(std::string popupId) override {
		calls.push_back("show " + popupId);
		co_return canShow;
	}
	Task<bool> ConfirmAction(std::string actionId) override {
		calls.push_back("confirm " + actionId);
		co_return true;
	}

	bool canShow = true;
	Texts calls;
};

class CrossPromoTest : public OnlineFixture {
protected:
	void Start() {
		Build(Builder().WithAnalytics({.loggers = {analytics}}).WithCrossPromo());
		service = std::static_pointer_cast<ICrossPromoServiceInternal>(platform->crossPromo);
	}
	// The partner's view URL is any route of the stand-in that answers.
	ClickLink NewLink() {
		const auto campaign = Await(service->CreateCampaign(
			{.targetTenantId = "other:production", .mmpViewUrl = services.url("/public/partner/news")}));
		return Await(service->GenerateClickLink(campaign.value().id, {}, 60)).value();
	}
	static std::string CacheFile(const std::string& name) {
		return Files::Join(Folders::Current().persistent, "Production-Data/CrossPromoCache/" + name);
	}

	TestClock clock;
	TestDevice device;
	std::shared_ptr<AnalyticsLog> analytics = std::make_shared<AnalyticsLog>();
	std::shared_ptr<ICrossPromoServiceInternal> service;
};

TEST_F(CrossPromoTest, ALinkIsCachedAcrossRestartsUntilItExpires) {
	Start();
	const ClickLink link = NewLink();
	Files::WriteAllText(CacheFile("install_events_cache.json"), "{broken");
	Files::WriteAllText(CacheFile("click_links_by_popup_id_cache.json"), R"({"gift": null})");
	clock.Pass(60);
	Start();
	EXPECT_EQ(Await(service->GenerateClickLink(link.campaignId, {}, 5)).value().id, link.id);

	clock.Pass(1);
	EXPECT_FALSE(service->GetClickLink(link.campaignId));
	EXPECT_EQ(Files::ReadAllText(CacheFile("click_links_cache.json")), "{}");
	EXPECT_NE(Await(service->GenerateClickLink(link.campaignId, {}, 5)).value().id, link.id);
	EXPECT_TRUE(MessageOfFailure(Await(service->GenerateClickLink("none", {}, 5)).exception())
			.starts_with("Failed to create cross promo click link: "));
}

TEST_F(CrossPromoTest, InstallsReachLateSubscribersAndKeepTheirLinks) {
	Start();
	ClickLink link = NewLink();
	link.shortUrl = link.mmpViewUrl;
	ASSERT_TRUE(Await(service->SimulateTargetInstallEvent(link)).IsSuccessful());
	std::size_t heard = 0;
	service->OnCrossPromoInstall([&](const auto& installs) { heard = installs.size(); });
	EXPECT_EQ(heard, 1u);

	clock.Pass(1000);
	services.Inject({FaultKind::Garbage, "/installs"});
	Start();
	EXPECT_FALSE(Await(service->FetchInstalls()).IsSuccessful());
	EXPECT_TRUE(service->installs().empty());
	EXPECT_EQ(service->GetClickLink(link.campaignId).value().id, link.id);

	service->ClearCache();
	EXPECT_FALSE(service->GetClickLink(link.campaignId));
	EXPECT_EQ(Files::ReadAllText(CacheFile("install_events_cache.json")), "{}");
}

TEST_F(CrossPromoTest, AClickOpensWebAddressesOnly) {
	Start();
	for (const char* url : {"", "mailto:a@b.test", "file:///etc/passwd", "https://links.test/1"})
		service->OnClick(ClickLink{.shortUrl = url});
	EXPECT_EQ(device.openedAddresses, Texts{"https://links.test/1"});
}

TEST_F(CrossPromoTest, AFailedViewIsCountedAndReported) {
	Start();
	service->OnView(ClickLink{});
	service->OnView(ClickLink{.id = "1", .mmpViewUrl = services.url("/nowhere")});
	WaitFor([&] { return analytics->Count("cross-promo:view-failed") == 1; });
	ASSERT_EQ(analytics->Count("cross-promo:view"), 1u);
	EXPECT_EQ(analytics->events["cross-promo:view"][0].At("campaign_id"), "unknown");

	const std::string save = Files::Join(Folders::Current().persistent, "save");
	Files::WriteAllText(save, "private");
	service->OnView(ClickLink{.id = "2", .mmpViewUrl = "file://" + save});
	EXPECT_EQ(analytics->events["cross-promo:view-failed"].at(1).At("error"), "It is no web address");
}

TEST_F(CrossPromoTest, ATargetIsInstalledWhenItsProjectIs) {
	const VelmoraApp app = QJXAppsInfo::All()[0];
	device.installedApps = {app.packageName};
	Start();
	const std::pair<std::string, bool> cases[] = {
		{app.projectId + ":production", true}, {app.projectId, true}, {"other:" + app.projectId, false}, {"", false}};
	for (const auto& [tenantId, isInstalled] : cases)
		EXPECT_EQ(service->IsTargetAppInstalled(ClickLink{.targetTenantId = tenantId}), isInstalled) << tenantId;
}

TEST_F(CrossPromoTest, ATriggerFetchesShowsAndConfirmsAndStopsAtTheFirstFailure) {
	Start();
	const ClickLink link = NewLink();
	const auto source = std::make_shared<Source>();
	const auto delegate = Make<Delegate>();
	service->SetEventSource(source);
	service->SetActionDelegate(delegate);

	source->triggered.Set({"none", "lost", "0"});
	WaitFor([&] { return log.Has(LogKind::Error, "skipping popup display"); });
	source->triggered.Set({link.id, "gift", "1"});
	WaitFor([&] { return delegate->calls.size() == 2; });
	delegate->canShow = false;
	source->triggered.Set({link.id, "gift", "2"}); // cached, so without a wait
	EXPECT_EQ(delegate->calls, (Texts{"show gift", "confirm 1", "show gift"}));

	source->delivered.Set("lost");
	source->delivered.Set("gift");
	source->clicked.Set("gift");
	WaitFor([&] { return services.requests("/public/partner").size() == 1; });
	EXPECT_EQ(analytics->Count("cross-promo:popup-delivered"), 1u);
	EXPECT_EQ(device.openedAddresses, Texts{link.shortUrl});

	service->SetEventSource(nullptr);
	EXPECT_TRUE(source->isDisposed);
	EXPECT_EQ(source->triggered.handlerCount(), 0u);
}

} // namespace
