/*
 * Exercises the desktop side of the phone services: notifications, the secret key, advertisements,
 * analytics, crash logs and sign-in. What is stored is checked by making a second object or by
 * reading the written file back as text. What is answered later is checked once before and once
 * after MainThread::RunPosted. The fixture is built anew for every test, and its TestFolder with
 * it.
 */
#include "kit/FullDisk.h"
#include "kit/RunUntil.h"
#include "kit/TestFolder.h"
#include "velmora/engine/device/AppLifecycle.h"
#include "velmora/engine/device/Files.h"
#include "velmora/engine/phone/KeyStore.h"
#include "velmora/engine/phone/desktop/AnalyticsFile.h"
#include "velmora/engine/phone/desktop/CrashLog.h"
#include "velmora/engine/phone/desktop/DesktopNotifications.h"
#include "velmora/engine/phone/desktop/DesktopSignIn.h"
#include "velmora/engine/phone/desktop/ScriptedAdvertisements.h"
#include "velmora/engine/tasks/MainThread.h"

#include <gtest/gtest.h>

#include <sys/stat.h>

class PhoneTest : public testing::Test {
protected:
	TestFolder folder;
};

TEST_F(PhoneTest, NotificationsOutliveTheProcess) {
	const auto start = [] {
		return std::static_pointer_cast<DesktopNotifications>(ILocalNotifications::MakeDefault());
	};
	auto notifications = start();
	LocalNotification due;
	due.title = "Come back 🐾";
	due.fireTime = DateTime::Now().AddSeconds(-1);
	LocalNotification later = due;
	later.data = "{\"custom_id\":\"afk\"}";
	later.fireTime = DateTime::Now().AddHours(4);
	const int first = notifications->Schedule(due);
	const int second = notifications->Schedule(later);
	const int third = notifications->Schedule(later);
	notifications->Cancel(third);

	// The new object is made before the assignment lets go of the old one, so Schedule and Cancel
	// must have stored their results by now. Writing them in a destructor would be too late.
	notifications = start();
	EXPECT_EQ(notifications->StatusOf(first), LocalNotificationStatus::Delivered);
	EXPECT_EQ(notifications->StatusOf(second), LocalNotificationStatus::Scheduled);
	EXPECT_EQ(notifications->StatusOf(third), LocalNotificationStatus::Unknown);
	EXPECT_EQ(notifications->scheduled().at(0).data, later.data);
	// A delivery time is handed out once. Asking again gives nothing, and neither does a
	// notification that is still to come.
	EXPECT_EQ(notifications->TakeDeliveryTime(first), due.fireTime.ToUtc());
	EXPECT_EQ(notifications->TakeDeliveryTime(first), std::nullopt);
	EXPECT_EQ(notifications->TakeDeliveryTime(second), std::nullopt);
	notifications->CancelAll();
	EXPECT_EQ(start()->StatusOf(second), LocalNotificationStatus::Unknown);
	// Numbers are not used again, even after CancelAll and a restart, so an old number cannot come
	// to mean a newer notification.
	EXPECT_GT(start()->Schedule(later), third);
}

TEST_F(PhoneTest, ANotificationThatAFullDiskDoesNotKeepIsRefused) {
	const auto notifications = Make<DesktopNotifications>(Files::Join(folder.path(), "notifications.json"));
	LocalNotification later;
	later.fireTime = DateTime::Now().AddHours(4);
	{
		// The disk is full until this scope ends. The refused notification must not linger in
		// memory, and the same object has to work again afterwards.
		const FullDisk disk;
		EXPECT_EQ(notifications->Schedule(later), -1);
	}
	EXPECT_TRUE(notifications->scheduled().empty());
	EXPECT_GT(notifications->Schedule(later), 0);
}

TEST_F(PhoneTest, TheSecretStaysAndIsTheOwnersAlone) {
	const std::string secret = IKeyStore::MakeDefault()->Secret();
	EXPECT_EQ(secret.size(), 32u);
	EXPECT_EQ(IKeyStore::MakeDefault()->Secret(), secret);
	// Zeroed, so that a failed stat leaves mode 0 and the comparison below fails. The mask there
	// drops the bits for the file type.
	struct stat facts{};
	::stat(Files::Join(Folders::Current().device, "key").c_str(), &facts);
	EXPECT_EQ(facts.st_mode & 0777, 0600u);
}

TEST_F(PhoneTest, AdvertisementsTellTheirStoryInOrder) {
	const auto advertisements = Make<ScriptedAdvertisements>();
	std::string story;
	const auto tell = [&story](const char* what) {
		return [&story, what](const AdvertisementNotice& notice) { story += what + notice.placement + " "; };
	};
	advertisements->loaded().Bind(tell("loaded"));
	advertisements->loadFailed().Bind(tell("not loaded"));
	advertisements->displayFailed().Bind(tell("failed:"));
	advertisements->rewarded().Bind(tell("rewarded:"));
	advertisements->hidden().Bind(tell("hidden:"));

	advertisements->Load("unit");
	// Load answers through the main thread's queue, so nothing is told before RunPosted.
	EXPECT_EQ(story, "");
	MainThread::RunPosted();
	EXPECT_TRUE(advertisements->IsReady("unit"));
	advertisements->Show("unit", "charm");
	// One load serves one Show: the second finds nothing left and fails under its own placement.
	advertisements->Show("unit", "again");
	advertisements->loads = false;
	advertisements->Load("unit");
	MainThread::RunPosted();
	EXPECT_EQ(story, "loaded rewarded:charm hidden:charm failed:again not loaded ");
	EXPECT_FALSE(advertisements->IsReady("unit"));
}

TEST_F(PhoneTest, AnalyticsKeepEventsAndMeasureSessions) {
	Replaced<AppLifecycle> notices(AppLifecycle::MakeDefault());
	const auto sender = Make<AnalyticsFile>();
	std::vector<double> sessions;
	sender->sessionClosed().Bind([&](double length) { sessions.push_back(length); });
	sender->Start({});
	// Starting twice must not listen twice, and quitting after going to the background must not
	// close the session again.
	sender->Start({});
	sender->Send("battle:won", {{"z", "1"}, {"a", "é"}}, false);
	AppLifecycle::Current().EnterBackground();
	AppLifecycle::Current().RaiseQuit();
	EXPECT_EQ(sessions.size(), 1u);
	const std::string written = Files::ReadAllText(AnalyticsFile::path());
	// Parameters keep the order they were given in, z before a, and é is written unescaped.
	EXPECT_NE(written.find(R"("event":"battle:won","oneTime":false,"parameters":{"z":"1","a":"é"})"), std::string::npos)
		<< written;
}

TEST_F(PhoneTest, TheAnalyticsFileStaysBounded) {
	const auto sender = Make<AnalyticsFile>();
	for (int i = 0; i < 6; ++i) {
		// Each event is a little over half of MaxLength, so a file is over the limit after two.
		// Events 1 and 2 move to ".1", 3 and 4 replace them there, and 5 and 6 stay in the current
		// file.
		sender->Send("big", {{"text", std::string(AnalyticsFile::MaxLength / 2, 'x')}}, false);
		sender->UploadNow();
	}
	for (const std::string& path : {AnalyticsFile::path(), AnalyticsFile::path() + ".1"})
		EXPECT_EQ(std::ranges::count(Files::ReadAllText(path), '\n'), 2);
}

TEST_F(PhoneTest, CrashReportsCarryTheLinesBefore) {
	CrashLog log;
	EXPECT_TRUE(log.Prepare());
	log.SetUserId("player 1");
	log.Log("opened the store");
	log.Report({"ArgumentException", "no such critter", "at Roster"});
	Log::Guard("a test", [] { throw FormatException("nobody expects this"); });
	const std::string written = Files::ReadAllText(CrashLog::path());
	for (const char* part : {"ArgumentException: no such critter", "at Roster", "user = player 1", "opened the store",
			 "FormatException: nobody expects this"}) {
		EXPECT_NE(written.find(part), std::string::npos) << part;
	}
}

TEST_F(PhoneTest, CrashReportsDoNotFillTheDisk) {
	CrashLog log;
	log.Log(std::string(100'000, 'x')); // such as a whole table of data
	// The message alone is a hundred times the permitted length, yet the trace must survive, so
	// the message has to be shortened by itself.
	log.Report({"Exception", std::string(10'000'000, 'm'), "at Roster"});
	EXPECT_TRUE(Files::ReadAllText(CrashLog::path()).contains("at Roster"));
	EXPECT_LT(Files::OpenRead(CrashLog::path()).length(), 100'000);
	for (int frame = 0; frame < 10'000; ++frame) log.Report({"Exception", "again and again", std::string(1'000, 's')});
	const std::string written = Files::ReadAllText(CrashLog::path());
	EXPECT_LT(written.length(), 1'100'000u);
	// The first call moves the log to formerPath. The second finds no new log and must leave the
	// former one in place.
	for (int start = 0; start < 2; ++start) EXPECT_TRUE(log.Prepare());
	EXPECT_FALSE(Files::Exists(CrashLog::path()));
	EXPECT_EQ(Files::ReadAllText(CrashLog::formerPath()), written) << "nobody has read it yet";
}

TEST_F(PhoneTest, SignInAnswersEvenWhereThereIsNone) {
	const auto signIn = ISignIn::MakeDefault();
	EXPECT_FALSE(signIn->isAvailable());
	std::string error;
	signIn->SignIn([&](const SignInAnswer& answer) { error = answer.error; });
	EXPECT_EQ(error, "");
	MainThread::RunPosted();
	EXPECT_NE(error, "");
	EXPECT_FALSE(signIn->isSignedIn());
}
