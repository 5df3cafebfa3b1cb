#include "game/features/IUIStateWriter.h"
#include "game/quests/QuestData.h"
#include "game/settings/SettingsService.h"
#include "game/shell/LoadOverlayViewController.h"
#include "game/shell/audio/AudioViewController.h"
#include "game/shell/menu/MenuTabViewController.h"
#include "game/shell/menu/UINavigator.h"
#include "game/ui/ShellFixture.h"
#include "game/ui/toasts/ToastFactory.h"
#include "velmora/engine/ui/CustomEventSystem.h"

namespace {

class ShellTest : public ShellFixture {
protected:
	// Into the campaign, whose menu bar it gives.
	MenuTabViewController& EnterCampaign() {
		Finish(player.Get<GameModeFactory>().CreateCampaign(true, MenuTabType::Undefined));
		return *popups().mainMenu();
	}
};

} // namespace

TEST_F(ShellTest, OneTabIsOpenAtATimeAndClosesWithItsPopup) {
	MenuTabViewController& menu = EnterCampaign();
	menu.SelectTab(MenuTabType::Map);
	const auto firstMap = menu.presentedPopup();
	menu.SelectTab(MenuTabType::Breed);
	menu.SelectTab(MenuTabType::Map);
	const auto secondMap = menu.presentedPopup();
	firstMap->Dismiss();
	ASSERT_EQ(menu.presentedPopup(), secondMap);
	EXPECT_TRUE(menu.GetButton(MenuTabType::Map)->closeLayout->isActive());
	EXPECT_FALSE(menu.GetButton(MenuTabType::Breed)->closeLayout->isActive());

	popups().OpenShop(TargetSection::Gems);
	EXPECT_EQ(menu.selectedTab().value(), MenuTabType::Shop);
	menu.presentedPopup()->Dismiss();
	EXPECT_EQ(menu.selectedTab().value(), MenuTabType::Undefined);
	const auto tapTwice = [&] {
		for (int tap = 0; tap < 2; ++tap) {
			menu.SelectTab(MenuTabType::Roster);
			player.Step(3);
		}
	};
	tapTwice();
	ASSERT_TRUE(menu.presentedPopup());
	player.WaitUntil("the roster", [&] { return menu.presentedPopup()->isOpen(); });
	tapTwice();
	EXPECT_EQ(menu.presentedPopup(), nullptr);
	player.WaitUntil("the end of the map", [&] { return secondMap->dismissed(); });
}

TEST_F(ShellTest, TheWalletStaysInItsCornerFromTabToTab) {
	MenuTabViewController& menu = EnterCampaign();
	const Transform& wallet = player.WaitFor("WalletLayer").transform();
	const float besideSettings = wallet.worldPosition().x;
	menu.SelectTab(MenuTabType::Map);
	player.Wait(1);
	const float corner = wallet.worldPosition().x;
	EXPECT_GT(corner, besideSettings);
	menu.SelectTab(MenuTabType::Breed);
	for (int frame = 0; frame < 60; ++frame, player.Step()) ASSERT_EQ(wallet.worldPosition().x, corner) << frame;
	menu.SelectTab(MenuTabType::Breed);
	player.Wait(1);
	EXPECT_EQ(wallet.worldPosition().x, besideSettings);
}

TEST_F(ShellTest, WhatIsLockedNamesTheStageThatOpensIt) {
	MenuTabViewController& menu = EnterCampaign();
	player.Get<IUIStateWriter>().SetShopLockState(true);
	player.Get<IUIStateWriter>().SetDungeonsLockState(true);
	player.Tap("MenuTabView/Shop");
	EXPECT_EQ(player.TextOf("ToastView"), "Opens by Clover Meadow - 6");
	player.Picture("locked-tab");
	player.WaitUntilGone("ToastView", 1.1);
	EXPECT_FALSE(player.Sees("MenuTabView/Shop/Badge"));
	player.Get<IUIStateWriter>().SetShopLockState(false);
	player.Step();
	EXPECT_TRUE(player.Sees("MenuTabView/Shop/Badge")) << "The free gems call as soon as the store opens.";

	QuestData quest;
	quest.type = QuestType::AcquireEquipments;
	player.Get<UINavigator>().Navigate(quest);
	EXPECT_TRUE(player.TextOf("PopupRewarderLayer/ToastView").ends_with(" - 2 first."));
	EXPECT_EQ(menu.presentedPopup(), nullptr);
	quest.type = QuestType::UpgradeEquipments;
	player.Get<UINavigator>().Navigate(quest);
	EXPECT_EQ(menu.selectedTab().value(), MenuTabType::Roster);
}

TEST_F(ShellTest, ASwitchOfModesBlocksInputUntilItEndsInWhateverWay) {
	GameModeFactory& modes = player.Get<GameModeFactory>();
	const auto failing = modes.CreateCampaign(true, MenuTabType::Undefined, [] { throw Exception("broken"); });
	EXPECT_THROW(Finish(failing), Exception);
	EXPECT_TRUE(CustomEventSystem::Instance()->isProcessing());

	bool wasCovered = false;
	const auto switching = modes.CreateCampaign(
		false, MenuTabType::Undefined, [&] { wasCovered = player.Sees("Clouds"); });
	EXPECT_FALSE(CustomEventSystem::Instance()->isProcessing());
	Finish(switching);
	EXPECT_TRUE(wasCovered && player.Sees("MenuTabView") && !player.Sees("CloudLayer/Clouds"));
	EXPECT_TRUE(CustomEventSystem::Instance()->isProcessing());
}

TEST_F(ShellTest, TheLoadOverlayStaysWhileAnyOperationIsOpen) {
	auto& overlay = player.Get<LoadOverlayViewController>();
	const Token answered = overlay.AddOperation(TimeSpan::FromSeconds(1));
	overlay.AddOperation(TimeSpan::FromSeconds(3));
	answered->Dispose();
	answered->Dispose();
	player.Wait(2.5);
	EXPECT_TRUE(player.Sees<LoadOverlayView>());
	player.WaitUntilGone<LoadOverlayView>(1);
}

TEST_F(ShellTest, ToastsAreRefusedOnceTheShellHasGone) {
	player.Get<ToastFactory>().Dispose();
	player.ExpectError("Factory not initialized yet");
	player.Get<IToastFactory>().ShowToast("no_network_toast", ToastLayer::Popup);
	EXPECT_FALSE(player.Sees("ToastView"));
}

TEST_F(ShellTest, MusicGoesOnWhenAskedAgainAndFollowsTheSettings) {
	AudioViewController& audio = player.Get<AudioViewController>();
	SoundSource& music = *audio.view->musicAudioSource;
	audio.PlayBackgroundMusic(MusicTrackId::Intro);
	player.Step(3);
	const auto intro = music.clip;
	ASSERT_TRUE(intro && music.isPlaying() && !music.loop);
	music.Stop();
	player.Step(2);
	const auto loop = music.clip;
	EXPECT_TRUE(loop != intro && music.loop && music.isPlaying());
	audio.FadeMusicOut();
	audio.PlayBackgroundMusic(MusicTrackId::Intro, true);
	player.Wait(2.1);
	EXPECT_TRUE(music.clip == loop && music.volume == 0);

	player.Get<SettingsService>().SetMusicEnabled(false);
	player.Get<SettingsService>().SetSoundEnabled(false);
	player.Step(2);
	EXPECT_FALSE(music.isPlaying() || audio.IsSoundEnabled() || audio.view->lowVolumeUiEffectsAudioSource->enabled());
	player.Get<SettingsService>().SetMusicEnabled(true);
	player.Step(2);
	EXPECT_TRUE(music.isPlaying() && music.clip == intro && music.volume > 0);
}
