#include "kit/SaveBuilder.h"
#include "kit/TestPlayer.h"
#include <gtest/gtest.h>
TEST(Campaign, First) {
	TestPlayer player;
	for (int i = 0; i < 4; ++i) { player.Wait(3); player.Picture("s" + std::to_string(i)); player.Tap("Continue"); }
	player.Tap("Starter2");
	player.Wait(1);
	player.Picture("s4");
	player.Tap("Confirm");
	player.WaitFor("CampaignModeView");
	player.Wait(6);
	player.Picture("a");
	for (int i = 0; i < 1500 && !player.CanTap("BossButton"); ++i) { player.Step(3); if (player.CanTap("Capture")) {player.Tap("Capture");} }
	player.Wait(1);
	player.Picture("b");
	player.Tap("BossButton");
	player.WaitFor("BossHpBarView", 30);
	player.Wait(5);
	player.Picture("d");
}
