/*
 * Checks that preferences survive a restart, are saved without a call to Save, and outlast a
 * damaged file. RestartProcess stands for a new start of the app, after which values can come only
 * from the disk. Saving is tied to the AppLifecycle, so each test gets its own.
 */
#include "velmora/engine/device/Preferences.h"

#include "kit/RecordingLog.h"
#include "kit/RunUntil.h"
#include "kit/TestFolder.h"
#include "velmora/engine/device/AppLifecycle.h"
#include "velmora/engine/device/Files.h"

#include <gtest/gtest.h>

class PreferencesTest : public testing::Test {
protected:
	Preferences& preferences() { return Preferences::Current(); }

	// Declared before the folder, so it is in place first and is removed last.
	Replaced<AppLifecycle> notices{AppLifecycle::MakeDefault()};
	TestFolder folder;
};

TEST_F(PreferencesTest, ValuesKeepTypeAndKeyOverAStart) {
	preferences().SetText("", "empty key");
	// Quotes, a line break and a letter outside ASCII have to come back unchanged from the JSON
	// file.
	preferences().SetText("a \"key\"\n/é", "1");
	preferences().SetInteger("integer", -2147483647 - 1);
	preferences().SetFloat("float", 33.33f);
	// A whole number must still be a float after the restart.
	preferences().SetFloat("whole float", 2);
	preferences().SetText("deleted", "x");
	preferences().Delete("deleted");
	preferences().Save();
	folder.RestartProcess();

	EXPECT_EQ(preferences().GetText(""), "empty key");
	EXPECT_EQ(preferences().GetText("a \"key\"\n/é"), "1");
	EXPECT_EQ(preferences().GetInteger("integer"), -2147483647 - 1);
	EXPECT_EQ(preferences().GetFloat("float"), 33.33f);
	EXPECT_EQ(preferences().GetFloat("whole float"), 2);
	EXPECT_EQ(preferences().GetInteger("a \"key\"\n/é", 7), 7) << "a text is no number";
	EXPECT_FALSE(preferences().Has("deleted"));
}

TEST_F(PreferencesTest, ReachTheDiskByThemselves) {
	struct {
		const char* when;
		std::function<void()> act;
	} const cases[] = {
		{"pause", [] { AppLifecycle::Current().RaisePaused(true); }},
		{"a change while paused", [this] { preferences().SetInteger("late", 1); }},
		{"after a while",
			[this] {
				AppLifecycle::Current().RaisePaused(false);
				preferences().SetInteger("soon", 1);
				EXPECT_TRUE(RunUntil([] {
					return Files::ReadAllText(Files::Join(Folders::Current().device, "preferences.json"))
						.contains("soon");
				}));
			}},
		{"quit",
			[this] {
				preferences().SetInteger("last", 1);
				AppLifecycle::Current().RaiseQuit();
			}},
	};
	preferences().SetInteger("first", 1);
	std::size_t saved = 0;
	// The order matters: the second case relies on the pause raised in the first, and the third
	// ends it. Each case adds one key, so after the second, for example, "first" and "late" must
	// be found.
	for (const auto& each : cases) {
		each.act();
		folder.RestartProcess();
		for (const char* key : {"first", "late", "soon", "last"}) {
			saved += preferences().Has(key);
		}
		EXPECT_EQ(saved, &each - cases + 1) << each.when;
		saved = 0;
	}
}

TEST_F(PreferencesTest, ABrokenFileIsKeptAside) {
	const std::string path = Files::Join(Folders::Current().device, "preferences.json");
	Files::WriteAllText(path, "{\"a\": 1");
	RecordingLog log;
	EXPECT_FALSE(preferences().Has("a"));
	EXPECT_TRUE(log.Has(LogKind::Error, "Preferences cannot be read"));
	preferences().SetInteger("b", 2);
	preferences().Save();
	// Save has written a new file by now, so the damaged text must have been moved aside before.
	EXPECT_EQ(Files::ReadAllText(path + ".broken"), "{\"a\": 1");
}
