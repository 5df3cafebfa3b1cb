/*
 * Checks the typed wrapper around the preferences and the persistence helpers for device and
 * player, reading some values back straight from Preferences to pin their keys and stored form.
 */
#include "game/preferences/PlayerPrefsWrapper.h"

#include "game/preferences/LocalPersistenceDevice.h"
#include "game/preferences/LocalPersistencePlayer.h"
#include "kit/TestFolder.h"
#include "velmora/engine/device/Preferences.h"

#include <gtest/gtest.h>

TEST(PlayerPrefsWrapper, KeepsTypedValuesUnderItsPrefix) {
	TestFolder folder;
	PlayerPrefsWrapper wrapper("offline");
	int changes = 0;
	wrapper.propertyChanged = [&] { ++changes; };
	const DateTime date(2025, 1, 31, 13, 45, 0);

	// A missing flag reads as false, so the first toggle stores 1.
	EXPECT_FALSE(wrapper.GetBool("x"));
	wrapper.ToggleBool("x");
	wrapper.SetLong("long", INT64_MIN);
	wrapper.SetDate("date", date);
	wrapper.IncrementIntValue("count", 3);
	wrapper.IncrementIntValue("count", 4);
	folder.RestartProcess(); // every write is on the disk at once

	EXPECT_EQ(Preferences::Current().GetInteger("offline_x"), 1);
	EXPECT_EQ(Preferences::Current().GetText("offline_date"), "01/31/2025 13:45:00");
	EXPECT_EQ(wrapper.GetLong("long"), INT64_MIN);
	EXPECT_EQ(wrapper.GetLong("none", 5), 5);
	EXPECT_EQ(wrapper.GetInt("count"), 7);
	EXPECT_EQ(wrapper.GetTimeSpanSince("date", date + TimeSpan::FromSeconds(5)), TimeSpan::FromSeconds(5));
	EXPECT_EQ(wrapper.GetTimeSpanSince("none", date), TimeSpan());
	// Toggle, long, date and two increments make five notices. Removing a key that is absent adds
	// none, removing x makes the sixth.
	EXPECT_EQ(changes, 5);
	wrapper.RemoveKey("none");
	EXPECT_EQ(changes, 5);
	wrapper.RemoveKey("x");
	EXPECT_FALSE(wrapper.HasKey("x"));
	EXPECT_EQ(changes, 6);
}

TEST(LocalPersistence, KeepsThePlayerOfTheProcess) {
	const TestFolder folder;
	EXPECT_TRUE(LocalPersistenceDevice::notificationsDenied());
	const DateTime installed = LocalPersistenceDevice::installDate();
	EXPECT_EQ(LocalPersistenceDevice::installDate(), installed);

	// The prefix is read before the cached id changes, and the key must still land under it: a new
	// id does not move the running process to another player's values.
	const std::string prefix = LocalPersistencePlayer::Raw().prefix();
	LocalPersistenceDevice::SetCachedPlayerId("somebody else");
	LocalPersistencePlayer::SetCalibrationKey("k");
	EXPECT_EQ(Preferences::Current().GetText(prefix + "_calibration_key"), "k");
}
