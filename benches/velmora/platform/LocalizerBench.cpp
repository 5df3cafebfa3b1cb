/*
 * Times the lookup of one text by its key among 3000. The setup fills the language container and
 * selects "en" with the log's echo off, and the loop then repeats the same call. The preferences,
 * the data and the selection are replaced for the run and put back in reverse order, before the
 * temporary file is removed.
 */
#include "velmora/platform/localization/Localizer.h"

#include "velmora/engine/Log.h"
#include "velmora/engine/device/Preferences.h"
#include "velmora/platform/localization/Localization.h"
#include "velmora/platform/localization/languages/DataHolder.h"
#include "velmora/platform/localization/languages/SelectedLanguageCache.h"
#include "velmora/platform/localization/loading/DataLoader.h"

#include <benchmark/benchmark.h>
#include <filesystem>

using namespace velmora::LocalizationInternal;

namespace {

constexpr int TextCount = 3000;

// A key without tokens, among as many texts as a game has.
void Lookup(benchmark::State& state) {
	const auto file = std::filesystem::temp_directory_path() / "localizer-bench-preferences";
	const auto preferences = Preferences::Use(std::make_shared<Preferences>(file));
	const auto data = DataHolder::Use(DataHolder::MakeDefault());
	const auto selection = SelectedLanguageCache::Use(SelectedLanguageCache::MakeDefault());
	LanguageData texts;
	// The keys run from roster_label_0 to roster_label_2999, so the one looked up, 1500, is from
	// the middle. The texts are all the same, as only the key matters.
	for (int i = 0; i < TextCount; ++i) texts.Set(Format("roster_label_{0}", i), "Choose a critter to train");
	Log::SetEcho(false);
	DataLoader::ReadLocalizationMetadata(MetaData{{"en"}, "1.0"});
	SelectedLanguageCache::Current().SetSelectedLanguageId("en");
	DataHolder::Current().languagesContainer.SetPreferredLanguage("en", "en");
	DataHolder::Current().languagesContainer.AddLanguage("en", texts);
	Log::SetEcho(true);

	for (auto _ : state) benchmark::DoNotOptimize(Localizer::Localize("roster_label_1500"));

	SelectedLanguageCache::Use(selection);
	DataHolder::Use(data);
	Preferences::Use(preferences);
	std::filesystem::remove(file);
}
BENCHMARK(Lookup)->Name("text/lookup");

} // namespace
