#include "game/player/IPlayerCacheReader.h"
#include "game/profiles/IPlayerProfileReader.h"
#include "game/profiles/screens/editor/PlayerName.h"
#include "game/roster/IRosterReader.h"
#include "game/rules/Defines.h"
#include "game/settings/screens/SettingsPopupView.h"
#include "game/shell/audio/AudioViewController.h"
#include "kit/Replaced.h"
#include "kit/TestDevice.h"
#include "play/QuietPlay.h"
#include "velmora/engine/device/Preferences.h"
#include "velmora/engine/phone/StoreReview.h"
#include "velmora/engine/phone/desktop/DesktopNotifications.h"
#include "velmora/platform/account/facebook/DesktopFacebookSdk.h"
#include "velmora/platform/localization/Localizer.h"

using SettingsPopup = QuietPlay;
using ProfileEditor = QuietPlay;
using RateUs = QuietPlay;

namespace {

void Enter(TestPlayer& player, std::string_view button, const std::string& text) {
	player.Tap(button);
	EXPECT_NE(player.TextOf("ScreenKeyboardView/Placeholder"), "");
	player.Picture("prompt-" + std::string(button));
	player.Type(text);
	player.Press(Key::Enter);
	player.Step(2);
}

} // namespace

TEST_F(SettingsPopup, MusicStaysOffAtTheNextStart) {
	Start();
	player.Tap("SettingsButtonView");
	player.Tap("Music/Switch");
	EXPECT_FALSE(player.Get<AudioViewController>().IsMusicEnabled());
	player.Reopen();
	DisableBattles(player);
	EXPECT_FALSE(player.Get<AudioViewController>().IsMusicEnabled());
	player.Tap("SettingsButtonView");
	EXPECT_FALSE(player.WaitFor<SettingsPopupView>().musicToggle->isOn());
	EXPECT_TRUE(player.WaitFor<SettingsPopupView>().soundToggle->isOn());
}

TEST_F(SettingsPopup, OffersAndMarksOnlyWhatCanSignInOnThisDevice) {
	const auto sdk = std::make_shared<DesktopFacebookSdk>();
	const Replaced<IFacebookSdk> replaced{sdk};
	for (const bool isAvailable : {false, true}) {
		sdk->available = isAvailable;
		Start();
		EXPECT_EQ(player.Sees("SettingsButtonView/Badge"), isAvailable);
		player.Tap("SettingsButtonView");
		player.WaitFor("SettingsPopupView/DeleteAccount");
		player.Wait(0.5);
		player.Picture(isAvailable ? "settings-provider" : "settings");
		EXPECT_EQ(player.Sees("SettingsPopupView/Facebook"), isAvailable);
		player.Quit();
	}
}

TEST_F(SettingsPopup, WhatCannotBeDoneIsSaidAndUndone) {
	const auto sdk = std::make_shared<DesktopFacebookSdk>();
	sdk->available = true;
	const Replaced<IFacebookSdk> replaced{sdk};
	Start();
	auto& notifications = dynamic_cast<DesktopNotifications&>(ILocalNotifications::Current());
	player.Tap("SettingsButtonView");
	EXPECT_TRUE(player.WaitFor<SettingsPopupView>().notificationsToggle->isOn());
	for (int tap = 0; tap < 2; ++tap) {
		player.Tap("Reminders/Switch");
		player.Wait(0.5);
	}
	// The player wants reminders, but takes the permission away in the device's settings.
	player.Press(Key::Escape);
	player.WaitUntilGone("SettingsPopupView", 2);
	notifications.isPermitted = false;
	notifications.answer = NotificationPermission::Denied;
	player.Tap("SettingsButtonView");
	EXPECT_FALSE(player.WaitFor<SettingsPopupView>().notificationsToggle->isOn());
	player.Tap("Reminders/Switch");
	player.WaitForText("Allow it on your device");
	EXPECT_FALSE(player.WaitFor<SettingsPopupView>().notificationsToggle->isOn());

	player.Tap("Facebook");
	player.WaitForText("Not linked");
	player.Tap("DeleteAccount");
	player.TapText("Delete");
	player.WaitForText(Localizer::Localize("no_network_toast").text());
	player.WaitUntilGone("LoadOverlayView", 2);
}

TEST_F(SettingsPopup, OnlyTheRightCodeLeadsToTheTournament) {
	Start();
	player.Tap("SettingsButtonView");
	Enter(player, "Tournament", "guess");
	player.WaitForText("Nobody knows this code");
	Enter(player, "Tournament", " " + ToUpper(Defines::TournamentCode()).insert(3, " "));
	player.ExpectRestart();
	player.TapText("Go on");
	player.WaitFor("NewGameView", 30);
	EXPECT_EQ(Preferences::Current().GetText("calibration_override"), "newcritters");
}

TEST_F(ProfileEditor, NameAndAvatarChangeOnlyWhenSaved) {
	Start();
	const auto profile = [this]() -> const IPlayerProfileReader& { return player.Get<IPlayerProfileReader>(); };
	player.Tap("OverlayPlayerProfileView");
	player.Tap("CopyId");
	player.WaitForText("No connection");
	Enter(player, "EditName", "Nobody");
	player.Back();
	player.WaitUntilGone("PlayerProfileEditorPopupView");
	EXPECT_NE(profile().name(), "Nobody");

	player.Tap("OverlayPlayerProfileView");
	Enter(player, "EditName", "Rob");
	Enter(player, "EditName", "Robin!");
	player.WaitForText("Use A-Z");
	EXPECT_EQ(player.TextOf("PlayerProfileEditorPopupView/PlayerName"), "Rob");
	player.Tap("EditName");
	player.Press(Key::Backspace);
	player.Press(Key::Enter);
	player.Tap("Avatars/Choice[1]");
	player.Tap("PlayerProfileEditorPopupView/Save");
	player.Reopen();
	EXPECT_EQ(profile().name(), "Robin");
	EXPECT_EQ(profile().metadata().At("avatar_id"), "chicken");
	EXPECT_EQ(profile().metadata().At("avatar_character_age"), "2");
}

TEST_F(ProfileEditor, OnAnIphoneTheNameIsTypedInPlace) {
	Start();
	player.device().platform = "iOS";
	player.Tap("OverlayPlayerProfileView");
	player.Tap("NameField");
	player.Press(Key::Backspace);
	player.Type("7");
	player.Tap("PlayerProfileEditorPopupView/Save");
	EXPECT_TRUE(player.Get<IPlayerProfileReader>().name().ends_with("7"));
}

TEST(PlayerName, HasThreeToTwelvePlainLetters) {
	const std::pair<const char*, const char*> cases[] = {{"abc", nullptr}, {"a-b_c 789012", nullptr},
		{"  ab  ", nullptr}, {"    ", "invalid_name_label"}, {"ab", "name_too_short_label"},
		{"abcdefghijkl ", "name_too_long_label"}, {"José", "name_invalid_characters_label"},
		{"a😀", "name_invalid_characters_label"}};
	for (const auto& [name, problem] : cases) EXPECT_STREQ(FindNameProblem(name), problem) << name;
}

TEST_F(RateUs, OnlyFiveStarsLeadToTheStoreAndOnlyOnce) {
	Start();
	popups().CreateRateUsPopup();
	player.Tap("RateUsPopupView/Star4");
	player.WaitUntilGone("RateUsPopupView");
	EXPECT_TRUE(player.device().openedAddresses.empty());

	popups().CreateRateUsPopup();
	player.ExpectError("Unavailable");
	const Ref<UiButton> star = player.WaitFor("RateUsPopupView/Star5").Find<UiButton>();
	star->Invoke();
	star->Invoke();
	player.WaitUntilGone("RateUsPopupView");
	EXPECT_EQ(player.device().openedAddresses, std::vector{"market://details?id=" + player.device().packageId()});
}
