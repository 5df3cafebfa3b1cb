#include "velmora/platform/account/PlayerProfile.h"
#include "kit/TestFolder.h"

#include <gtest/gtest.h>

using namespace velmora::VQZ;

TEST(PlayerProfileTest, TellsWhenATextBecomesAnother) {
	TestFolder folder;
	PlayerInfo info("key");
	int changes = 0;
	info.changed().Bind([&] { ++changes; });
	info.SetInfo("");
	EXPECT_EQ(changes, 0);
	info.SetInfoAsBool(false);
	info.SetInfoAsBool(false);
	EXPECT_EQ(changes, 1);
	folder.RestartProcess();
	EXPECT_EQ(info.info(), "False");
	EXPECT_FALSE(info.infoAsBool());
}
