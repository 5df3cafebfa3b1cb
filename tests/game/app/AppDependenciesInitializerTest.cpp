/*
 * Checks the order in which ChooseLanguage decides: disabled localization forces English, then a
 * stored override wins, then a supported device language, and otherwise English. A region must
 * match, so pt-PT does not become pt-BR.
 */
#include "game/app/AppDependenciesInitializer.h"

#include "game/data/FeatureFlags.h"
#include "kit/TestFolder.h"
#include "velmora/engine/device/Preferences.h"

#include <gtest/gtest.h>

TEST(AppDependenciesInitializer, TheLanguageIsEnglishUnlessSomebodyWantsAnother) {
	const TestFolder folder;
	FeatureFlags flags;
	const auto choose = [&flags](
							const char* device) { return AppDependenciesInitializer::ChooseLanguage(flags, device); };
	EXPECT_EQ(choose("pt-BR"), "pt-BR");
	EXPECT_EQ(choose("pt-PT"), "en");
	EXPECT_EQ(choose(""), "en");
	Preferences::Current().SetText("language_override", "fr");
	EXPECT_EQ(choose("pt-BR"), "fr");
	flags.localizationEnabled = false;
	EXPECT_EQ(choose("pt-BR"), "en");
}
