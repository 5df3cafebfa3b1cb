/*
 * Checks scheduling, cancelling, picture caching and push registration of the notification center
 * on a simulated device. The device and the event log belong to the fixture and outlive the
 * platform, so a further Start() acts as the next launch of the same app. Tests move the device by
 * hand, by a tap, a received notification or a new push token, and then read the analytics events
 * or the requests that follow.
 */
#include "kit/OnlineFixture.h"
#include "kit/TestServer.h"
#include "velmora/engine/device/Files.h"
#include "velmora/engine/phone/desktop/DesktopNotifications.h"
#include "velmora/engine/phone/desktop/DesktopPushToken.h"
#include "velmora/platform/analytics/AnalyticsOptions.h"
#include "velmora/platform/analytics/IAnalytics.h"
#include "velmora/platform/core/Failures.h"
#include "velmora/platform/core/files/PlatformFolders.h"
#include "velmora/platform/notifications/INotificationCenter.h"
#include "velmora/platform/notifications/NotificationBuilder.h"
#include "velmora/platform/notifications/NotificationCenterOptions.h"

using testing::ElementsAre;
using testing::HasSubstr;

namespace {

struct EventLog : IAnalyticsLogger {
	void LogEvent(const std::string& id, const AnalyticsParameters& parameters, bool) override {
		// Other parts of the platform log here too. Of the names kept, the part after the first
		// colon remains.
		if (!id.starts_with("notifications:")) return;
		names.push_back(id.substr(id.find(':') + 1));
		last[names.back()] = parameters;
	}
	// Empties the names but leaves the last parameters, so an entry in last may stem from an event
	// before the previous call.
	std::vector<std::string> TakeNames() { return std::exchange(names, {}); }

	std::vector<std::string> names;
	std::map<std::string, AnalyticsParameters> last;
};

class NotificationCenterTest : public OnlineFixture {
protected:
	// Builds a new platform with a single channel, while the device keeps what earlier platforms
	// scheduled.
	INotificationCenter& Start(bool usePush = false, const std::string& channelId = "general") {
		NotificationChannel channel;
		channel.id = channelId;
		const NotificationCenterOptions options({}, usePush, {channel});
		return *Build(Builder().WithAnalytics(AnalyticsOptions{{events}}).WithNotificationCenter(options))
					->notificationCenter;
	}
	// Negative hours give a notification that is already due. The image has no fallback, so a
	// picture that is not cached makes scheduling fail.
	static std::shared_ptr<Notification> In(double hours, const std::string& image = {}) {
		return NotificationBuilder::Create("Title", "Text")
			.WithDateTimeTrigger(DateTime::UtcNow().AddHours(hours))
			.WithCustomId("afk")
			.WithStyle(NotificationStyle::BigPictureStyle)
			.WithImageURL(image, NotificationImageFallback::DoNotShow)
			.Build()
			.value();
	}

	std::shared_ptr<DesktopNotifications> device = Make<DesktopNotifications>(
		Files::Join(folder.path(), "device.json"));
	// Has to follow device, because members are initialised in the order of their declaration.
	Replaced<ILocalNotifications> replaced{device};
	std::shared_ptr<EventLog> events = std::make_shared<EventLog>();
};

TEST_F(NotificationCenterTest, WhatCameDueMeanwhileIsReportedOnceAtTheNextStart) {
	const auto ids = Start().ScheduleLocalNotifications({In(-1), In(1)}).value();
	EXPECT_EQ(device->scheduled().at(0).data, R"({"campaign_id":null,"source":"Local","custom_id":"afk"})");
	// One channel id for each notification of the batch, repeated even when they are the same.
	EXPECT_EQ(events->last["BulkNotificationScheduled"].At("channel_ids"), "general,general");
	device->Tap(std::stoi(ids[0]));
	// Drops the events of the first start and of scheduling, so that the next list holds those of
	// the second start alone.
	events->TakeNames();

	Start(false, "news");
	EXPECT_THAT(events->TakeNames(),
		ElementsAre("ChannelStatus", "NotificationOpened", "NotificationDelivered", "PermissionStatus"));
	EXPECT_EQ(ToJson(events->last["ChannelStatus"]), R"({"news":"True"})");
	// A third start on the same device: the delivery was reported by the second and must not come
	// up again.
	auto& center = Start();
	EXPECT_THAT(events->TakeNames(), testing::Not(testing::Contains("NotificationDelivered")));

	device->Receive(std::stoi(ids[1]));
	EXPECT_THAT(events->TakeNames(), ElementsAre("NotificationDelivered", "NotificationOpened"));
	// The platform is running this time, so the opening does not count as one from the background.
	EXPECT_EQ(events->last["NotificationOpened"].At("background"), "False");
	// The first id was delivered and is no longer scheduled, the second is no number. Both
	// complaints end up in one message.
	EXPECT_THAT(MessageOfFailure(center.CancelScheduledNotifications({ids[1], "x"}).exception()),
		testing::AllOf(HasSubstr("not scheduled first!\n"), HasSubstr("The id parameter is invalid.\n")));
}

TEST_F(NotificationCenterTest, ABatchThatFailsSchedulesNothing) {
	auto& center = Start();
	events->TakeNames();
	// The second picture was not loaded beforehand. The valid first notification must not stay
	// behind on the device.
	EXPECT_EQ(
		MessageOfFailure(center.ScheduleLocalNotifications({In(1), In(2, "https://x.test/a.png"), In(3)}).exception()),
		"Missing notification image (https://x.test/a.png)");
	EXPECT_TRUE(device->scheduled().empty());
	center.CancelAllScheduledNotifications();
	// Covers two things: the failed batch logged nothing, and neither did cancelling when nothing
	// was scheduled.
	EXPECT_TRUE(events->names.empty());

	device->isPermitted = false;
	device->answer = NotificationPermission::DeniedForGood;
	EXPECT_FALSE(center.ScheduleLocalNotification(In(1)).IsSuccessful());
	center.RequestAuthorization();
	WaitFor([this] { return !events->names.empty(); });
	// A refusal for good is reported as "denied" like a plain one, with the second parameter to
	// tell them apart.
	EXPECT_EQ(ToJson(events->last["PermissionStatus"]), R"({"status":"denied","dont_ask_again":"True"})");

	// Permission is given back so that the disposed platform is the sole reason left for the
	// failure below.
	device->isPermitted = true;
	platform->Dispose();
	EXPECT_FALSE(center.ScheduleLocalNotification(In(1)).IsSuccessful());
	EXPECT_TRUE(device->scheduled().empty());
}

TEST_F(NotificationCenterTest, FiftyCallsForOnePictureMakeOneRequest) {
	TestServer server;
	server.Answer("GET", "/egg.png", {.body = "pixels"});
	// The dot in the query is a trap: the cached file must get its extension from the path, .png,
	// and not .5.
	const std::string url = server.url("/egg.png?size=1.5");
	auto& center = Start();
	// A set, so fifty equal paths leave one entry.
	std::set<std::string> paths;
	for (auto& download : center.PreloadRemoteImageURLs(std::vector(50, url)))
		paths.insert(Await(std::move(download)).value());
	EXPECT_EQ(server.requests().size(), 1u);
	ASSERT_THAT(paths, ElementsAre(testing::MatchesRegex(".*/ImageCache/[0-9A-F]{64}\\.png")));
	EXPECT_EQ(Files::ReadAllBytes(*paths.begin()), "pixels");

	const std::string id = center.ScheduleLocalNotification(In(1, url)).value();
	EXPECT_EQ(device->scheduled().at(0).picturePath, *paths.begin());
	EXPECT_TRUE(center.CancelScheduledNotification(id).IsSuccessful());
	center.ClearCachedImages();
	// The same call succeeded above, so it is the emptied cache that makes it fail.
	EXPECT_FALSE(center.ScheduleLocalNotification(In(1, url)).IsSuccessful());
}

TEST_F(NotificationCenterTest, APictureThatCannotBeHadOrNamedIsNotCached) {
	TestServer server;
	server.Answer("GET", "/egg", {.body = "pixels"});
	server.Answer("GET", "/page.png", {.body = "<html>Sign in</html>"});
	Files::WriteAllText(Files::Join(folder.path(), "secret.png"), "private");
	auto downloads = Start().PreloadRemoteImageURLs({server.url("/egg"), " ", server.url("/none.png"),
		"file://" + folder.path() + "/secret.png", server.url("/page.png")});
	// The server would answer this one, but its path has no extension to name the cached file by.
	EXPECT_EQ(MessageOfFailure(Await(std::move(downloads[0])).exception()), "Invalid URL " + server.url("/egg"));
	EXPECT_EQ(MessageOfFailure(Await(std::move(downloads[1])).exception()), "Empty URL");
	EXPECT_FALSE(Await(std::move(downloads[2])).IsSuccessful());
	EXPECT_FALSE(Await(std::move(downloads[3])).IsSuccessful());
	EXPECT_FALSE(Await(std::move(downloads[4])).IsSuccessful());
	EXPECT_EQ(server.requests().size(), 3u);
	EXPECT_TRUE(Files::FilesIn(Files::Join(PlatformFilesPath(), "Notifications/ImageCache")).empty());
}

TEST_F(NotificationCenterTest, APushTokenIsRegisteredAfterSignInAndOnlyByTheLivingPlatform) {
	const auto push = Make<DesktopPushToken>();
	const Replaced<IPushToken> replacedPush(push);
	// The token is set after this start, so registering it is left to the next one.
	Start(true);
	push->token = "token-1";
	Start(true);
	WaitFor([this] { return !services.requests("/apps").empty(); });
	push->token = "token-2";
	push->Refresh();
	WaitFor([this] { return services.requests("/apps").back().body.contains("token-2"); });
	const auto requests = services.requests("/apps");
	EXPECT_THAT(requests.back().body,
		testing::StartsWith(R"({"user_id":")" + accountId() + R"(","token":"token-2","locale":)"));
	EXPECT_THAT(requests.back().path, testing::Not(HasSubstr(":")));
	// Two platforms were started with push. A second request here would mean that the earlier one
	// still reacts to the refresh.
	EXPECT_EQ(std::ranges::count_if(requests, [](const auto& request) { return request.body.contains("token-2"); }), 1);
	EXPECT_FALSE(log.Has(LogKind::Error, "registering device token"));
	// The status says success, but the body is a web page. It has to be logged as a failure all
	// the same.
	services.Inject({.kind = FaultKind::Error, .path = "/apps", .status = 200, .body = "<html>Sign in</html>"});
	push->Refresh();
	WaitFor([this] { return log.Has(LogKind::Error, "registering device token"); });
}

} // namespace
