#pragma once

#include "kit/AnalyticsLog.h"
#include "kit/OnlineFixture.h"
#include "services/PopupService.h"
#include "velmora/engine/EngineComponents.h"
#include "velmora/engine/assets/Assets.h"
#include "velmora/engine/device/Files.h"
#include "velmora/engine/ui/CustomEventSystem.h"
#include "velmora/engine/ui/Input.h"
#include "velmora/platform/analytics/AnalyticsOptions.h"
#include "velmora/platform/popuppages/view/NativeViewController.h"
#include "velmora/platform/popups/PopupOffers.h"
#include "velmora/platform/popups/PopupTool.h"

namespace velmora::Popups {

using Texts = std::vector<std::string>;

// Plays the game's part. Its store has every product but "gone", for "$" and the SKU.
struct PopupHost : IPopupGameHandler, AnalyticsLog {
	void ExecutePopupClickAction(const PopupAction& action) override { actions.push_back(action); }
	bool MayGameShowPopups() override { return mayShow; }
	bool ValidatePopup(const Popup*, const Offer*) override { return true; }
	std::string GetLocalizedPriceFromSku(const std::string& sku) override { return sku == "gone" ? "" : "$" + sku; }

	bool mayShow = true;
	std::vector<PopupAction> actions;
};

// The real platform with popups, against the local popup service, in a scene that takes touches.
class PopupsFixture : public OnlineFixture {
protected:
	PopupsFixture() {
		Catalogue::Open({"build/content"});
		RegisterEngineComponents();
		Object::Make("Events").Add<CustomEventSystem>();
	}

	// Adds a popup to the service; the JSON holds its further members. Its page is one link in the top left corner.
	void Define(const std::string& id, std::string_view members = "{}") {
		JsonValue popup = JsonValue::Parse(members);
		popup["id"] = id;
		if (!popup.Find("html"))
			popup["html"] = "<body><a href='popuptool://claim?gift=7' style='width:50%;height:10%'>Claim</a></body>";
		if (!popup.Find("hashHtml")) popup["hashHtml"] = "1";
		services.Get<PopupService>()->AddPopup(popup);
	}

	// Starts the app, or starts it anew.
	void Start() {
		host->events.clear();
		SignIn(Builder().WithAnalytics({.loggers = {host}}).WithLiveOps({1, "token"}).WithPopupOffers(options));
		platform->popups->onPopupDelivered().Bind([this](const std::string& id) { shown.push_back(id); });
		WaitFor([this] { return !Events("ra:get-rules-success").empty(); });
	}

	// Returns the ids that failed.
	Texts Download(const Texts& ids) {
		Texts failed;
		std::size_t ready = 0;
		const DownloadCallbacks callbacks{
			"test", [&](const auto&) { ++ready; }, [&](const auto& error) { failed.push_back(error.id); }};
		tool().RegistryOnDownloadCallback(callbacks);
		tool().RegistryOnDownloadErrorCallback(callbacks);
		tool().UpdatePopupsToDownload({"test", ids});
		for (std::size_t count = 1; count <= ids.size(); ++count)
			WaitFor([&] { return ready + failed.size() >= count; });
		tool().RemoveOnDownloadCallback("test");
		tool().RemoveOnDownloadErrorCallback("test");
		return failed;
	}

	void Play(int tenthsOfSeconds) {
		for (int frame = 0; frame < tenthsOfSeconds; ++frame) engine.Step(0.1);
	}
	// From the bottom left corner of the screen.
	void Tap(Vector2 point) {
		Input::Current().Press(point);
		Play(1);
		Input::Current().Release();
		Play(4);
	}

	PopupOffers& service() { return dynamic_cast<PopupOffers&>(*platform->popups); }
	PopupTool& tool() { return service().popupTool(); }
	NativeViewController& view() { return service().viewController(); }
	std::vector<AnalyticsParameters>& Events(const std::string& name) { return host->events["popupoffers:" + name]; }
	static std::string Cached(const std::string& path) { return Files::Join(PTConfig::DefaultResourcesFolder(), path); }

	const std::shared_ptr<PopupHost> host = std::make_shared<PopupHost>();
	PopupOffersOptions options{.popupFonts = {{"default", "text"}}, .popupGameHandler = host};
	Texts shown;
};

} // namespace velmora::Popups
