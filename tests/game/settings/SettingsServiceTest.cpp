#include "game/settings/SettingsService.h"

#include "game/analytics/AnalyticsPersistentData.h"
#include "game/events/AccountEvents.h"
#include "game/events/SoundEvents.h"
#include "game/preferences/LocalPersistenceDevice.h"
#include "game/requests/BackendFixture.h"
#include "game/rules/Defines.h"
#include "game/settings/OfflineSettingsClient.h"
#include "kit/BareNotificationCenter.h"
#include "kit/TestServiceContext.h"
#include "velmora/engine/phone/desktop/DesktopNotifications.h"

namespace {

class FakeRecovery : public Owned, public IAccountRecovery {
public:
	std::vector<ProviderType> providers;
	AccountConnectionResult result{};
	int disconnections = 0;

	std::vector<ProviderType> GetProviders() const override { return providers; }
	bool IsConnectedToProvider(ProviderType) const override { return false; }
	Task<AccountConnectionResult> ConnectToProvider(ProviderType, CancellationToken) override { co_return result; }
	Task<> DisconnectAllProviders(CancellationToken) override {
		++disconnections;
		co_return;
	}
};

class SettingsServiceTest : public BackendFixture {
protected:
	SettingsServiceTest() {
		client->Initialize({}).Forget();
		engine.Step(0);
		device->isPermitted = false;
		tokens.Add(GameRestartEvent::Bind([this](RestartReason reason) { calls += NameOf(reason) + ". "; }));
		tokens.Add(AccountEvents::onAccountConnectionChanged.Bind([this] { calls += "changed. "; }));
	}
	~SettingsServiceTest() override {
		settings->Dispose();
		tokens.Dispose();
	}

	std::function<void()> Note(const char* name) {
		return [this, name] { calls += std::string(name) + ". "; };
	}
	std::string Connect(AccountConnectionResult result) {
		recovery->result = result;
		calls.clear();
		settings->ConnectToProvider(ProviderType::Facebook,
			{Note("error"), Note("already linked"), Note("no connection"), Note("success"), Note("linked"),
				Note("finally")});
		return calls;
	}
	std::string SwitchNotifications(bool on) {
		calls.clear();
		settings->SetNotificationsState(on, Note("error"), [this](bool granted) { calls += granted ? "on" : "off"; });
		for (int frame = 0; frame < 3; ++frame) engine.Step(0.1);
		return calls + ' ' + NameOf(*settings->GetNotificationsPreference());
	}

	std::string calls;
	Disposables tokens;
	std::shared_ptr<DesktopNotifications> device = Make<DesktopNotifications>(
		velmora::Files::Join(folder.path(), "notifications.json"));
	Replaced<ILocalNotifications> replaced{device};
	std::shared_ptr<FakeRecovery> recovery = Make<FakeRecovery>();
	std::shared_ptr<OfflineSettingsClient> client = Make<OfflineSettingsClient>(*service);
	// The service under test uses neither.
	TestServiceContext context;
	std::shared_ptr<SettingsService> settings = Make<SettingsService>(
		context, *client, recovery, BareNotificationCenter());
};

} // namespace

TEST_F(SettingsServiceTest, LinksAccounts) {
	using enum AccountConnectionResult;
	EXPECT_EQ(Connect(AccountLinked), "no connection. finally. ");
	SaveFixture::Connect();
	EXPECT_EQ(Connect(AccountLinked), "linked. changed. finally. ");
	EXPECT_EQ(Connect(AccountAlreadyLinked), "already linked. changed. finally. ");
	EXPECT_EQ(Connect(Error), "error. changed. finally. ");
	Preferences::Current().SetText(Defines::CalibrationOverridePreference, Defines::TournamentCalibration);
	EXPECT_EQ(Connect(AccountRecovered), "success. AnotherAccount. changed. finally. ");
	EXPECT_FALSE(Preferences::Current().Has(Defines::CalibrationOverridePreference));
	EXPECT_TRUE(AnalyticsPersistentData::defeatedAfterFtue());
	EXPECT_TRUE(LocalPersistenceDevice::hasLeftGuestGame()) << "so that the player is told";
}

TEST_F(SettingsServiceTest, NotificationsNeedTheSystemsPermission) {
	device->answer = NotificationPermission::Denied;
	EXPECT_EQ(SwitchNotifications(true), "error.  Denied");
	EXPECT_EQ(SwitchNotifications(false), "off Denied");
	device->answer = NotificationPermission::Granted;
	EXPECT_EQ(SwitchNotifications(true), "on Authorized");
}

TEST_F(SettingsServiceTest, ASwitchIsSavedAndHeard) {
	int changes = 0;
	tokens.Add(AudioSettingsChangedEvent::Bind([&changes] { ++changes; }));
	settings->SetMusicEnabled(false);
	EXPECT_FALSE(settings->GetMusicEnabled());
	EXPECT_EQ(changes, 1);
	const auto file = velmora::Files::Join(Folders::Current().persistent, "p1_Data/sv_1.json");
	EXPECT_FALSE(velmora::Files::Exists(file));
	runningTime += 100;
	EXPECT_TRUE(RunUntil([&file] { return velmora::Files::Exists(file); }));
}

TEST_F(SettingsServiceTest, DeletingTheAccountLeavesNothingOnTheDevice) {
	EXPECT_THROW(settings->DeleteAccount().result(), Exception);
	SaveFixture::Connect();
	recovery->providers = {ProviderType::Facebook};
	settings->GetProviders();
	Preferences::Current().SetText("x", "y");
	velmora::Files::WriteAllText(velmora::Files::Join(Folders::Current().persistent, "left"), "");
	const auto deletion = settings->DeleteAccount();
	ASSERT_TRUE(RunUntil([&deletion] { return deletion.isEnded(); }));
	deletion.result();
	EXPECT_EQ(recovery->disconnections, 1);
	EXPECT_FALSE(Preferences::Current().Has("x"));
	EXPECT_TRUE(velmora::Files::FilesIn(Folders::Current().persistent, "*", true).empty());
	EXPECT_EQ(calls, "AnotherAccount. ");
}
