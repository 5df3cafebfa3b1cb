#include "LocalizationFixture.h"
#include "velmora/base/events/Disposables.h"
#include "velmora/platform/localization/loading/DataLoader.h"
#include "velmora/platform/localization/loading/FileProvider.h"

using namespace velmora::LocalizationInternal;

using LocalizationTest = LocalizationFixture;

TEST(LanguageInfo, RecognisesIds) {
	using enum LanguageEnum;
	const std::pair<const char*, LanguageEnum> cases[] = {{"PT-br", Portuguese}, {"zh", Unknown}, {"zh-CN", Unknown},
		{"zh-Hans-CN", ChineseSimplified}, {"zh-Hans-TW", ChineseTraditional}, {"zh-TW", ChineseTraditional},
		{"nn-NO", Norwegian}, {"xen", Unknown}};
	for (const auto& [id, language] : cases) {
		const LanguageInfo* info = LanguageInfo::FindLanguageInfo(LanguageInfo::KnownLanguages(), id);
		EXPECT_EQ(info ? info->language() : Unknown, language) << id;
	}
	EXPECT_THROW(LanguageInfo(Unknown, "?", "^qq", "qq"), ArgumentException);
}

TEST_F(LocalizationTest, TheDefaultLanguageSuitsTheDevice) {
	EXPECT_EQ(Localization::GetDefaultLanguageId(), "");
	Localization::LoadMetaDataAsync().result();
	const std::array<const char*, 3> cases[] = {{"pt", "PT", "pt-BR"}, {"zh", "TW", "zh-Hant"}, {"zh", "CN", "zh-Hans"},
		{"es", "MX", "en"}, {"", "BR", "en"}, {"nl", "NL", "nl-NL"}, {"nl", "BE", "en"}};
	for (const auto& [language, country, expected] : cases) {
		device.language = language;
		device.country = country;
		EXPECT_EQ(Localization::GetDefaultLanguageId(), expected) << language << "-" << country;
	}
}

TEST_F(LocalizationTest, StringsCountFromTheFirstSelectionOn) {
	std::string heard;
	Disposables subscriptions;
	subscriptions.Add(Localization::stringsLoaded().Bind([&] { heard += "loaded "; }));
	subscriptions.Add(Localization::languageChanged().Bind([&] { heard += "changed "; }));
	Localization::LoadLanguageStringsAsync().result();
	EXPECT_EQ(TextOf("play"), "play");
	EXPECT_FALSE(log.Has(LogKind::Error));

	for (int times = 0; times < 2; ++times) {
		Localization::SetPreferredLanguageAsync("pt-BR", [&] { heard += "called "; }).result();
		engine.Step(0.1);
	}
	EXPECT_EQ(heard, "loaded loaded called changed called ");
	EXPECT_EQ(TextOf("play"), "Jogar");
	subscriptions.Dispose();
}

TEST_F(LocalizationTest, TheNextProcessSelectsTheSameLanguage) {
	Select("tr");
	DataHolder::Use(DataHolder::MakeDefault());
	SelectedLanguageCache::Use(SelectedLanguageCache::MakeDefault());
	Localization::SetPreferredLanguageAsync(std::nullopt).result();
	EXPECT_EQ(TextOf("play"), "iyi oyun");
}

TEST_F(LocalizationTest, EnglishIsALastResortOnlyOnceItWasLoaded) {
	device.language = "pt";
	Select("tr");
	EXPECT_EQ(Localizer::Localize("level", 1).text(), "Nível 1");
	EXPECT_FALSE(Localizer::FindRawText("only_en"));
	Select("en");
	Select("pt-BR");
	EXPECT_EQ(TextOf("only_en"), "English");
	EXPECT_FALSE(DataHolder::Current().languagesContainer.TryGetLanguage("tr"));
	EXPECT_FALSE(Localizer::FindRawText(VersionKey));
}

TEST_F(LocalizationTest, BuiltMetadataIsValidated) {
	Folders::Current().shipped = Files::Join(folder.path(), "shipped");
	Files::CreateFolder(Files::Join(Folders::Current().shipped, "Localization"));
	const std::pair<const char*, const char*> cases[] = {{"null", "Failed to parse JSON into MetaData"},
		{"{", "Failed to read built MetaData at"}, {"{}", "missing build_time_languages"},
		{R"({"build_time_languages": ["de"]})", "missing vqz_i18n_version"}};
	for (const auto& [json, error] : cases) {
		Files::WriteAllText(FileProvider::BuiltMetaDataPath(), json);
		DataLoader::LoadMetaData();
		engine.Step(0.1);
		EXPECT_EQ(log.Count(LogKind::Error, error), 1) << json;
	}
	EXPECT_TRUE(Localization::GetSupportedLanguages().empty());
	Files::WriteAllText(
		FileProvider::BuiltMetaDataPath(), R"({"build_time_languages": ["de"], "vqz_i18n_version": "1.0"})");
	DataLoader::LoadMetaData();
	EXPECT_EQ(Localization::GetSupportedLanguages().at(0).displayName(), "Deutsch");
}
