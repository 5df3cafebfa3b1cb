#include "LocalizationFixture.h"
#include "velmora/engine/EngineComponents.h"
#include "velmora/engine/scene/Template.h"
#include "velmora/engine/text/Label.h"
#include "velmora/platform/localization/LocalizationArguments.h"
#include "velmora/platform/localization/LocalizedText.h"
#include "velmora/platform/localization/formatting/LocalizationSupport.h"

using LocalizationInternal::LocalizationSupport;

class LocalizerTest : public LocalizationFixture {
protected:
	static std::shared_ptr<const Template> Read(std::string_view xml, std::shared_ptr<const Template> base = {}) {
		RegisterEngineComponents();
		LocalizedText::Register();
		return Template::Read(xml, "test.xml", [base](const std::string&) { return base; });
	}
	static Label& MakeLabel(const std::string& attributes) {
		return *Read("<Object name='Text'><Rectangle/><Label " + attributes + "/></Object>")
					->Instantiate()
					.Find<Label>();
	}
};

TEST_F(LocalizerTest, FillsTokensAndFallsBack) {
	Select("pt-BR");
	EXPECT_EQ(Localizer::Localize("level", 5).text(), "Nível 5");
	EXPECT_EQ(Localizer::LocalizeRaw("level").text(), "Nível {0}");
	EXPECT_EQ(Localizer::Localize("red", Localizer::Localize("play")).text(), "<color=#FF0000>Jogar</color> \"x\"");
	EXPECT_EQ(LocalizationArguments("price", {std::uint8_t{7}, "gems"}).ToText(), "07 gems");
	EXPECT_EQ(Localizer::Localize("only_en").language(), LanguageEnum::Portuguese);
	EXPECT_EQ(TextOf("blank") + TextOf(" "), "");
	EXPECT_FALSE(log.Has(LogKind::Error));
}

TEST_F(LocalizerTest, MistakesShowTheKeyAndAreLogged) {
	Select("en");
	EXPECT_EQ(TextOf("lost"), "lost");
	EXPECT_EQ(log.Count(LogKind::Error, "\"lost\" has no text"), 1);
	EXPECT_EQ(TextOf("level"), "level");
	EXPECT_EQ(log.Count(LogKind::Error, "Format exception: "), 1);
	Localizer::ApplyLocalization(Ref<Label>(), "play");
	EXPECT_EQ(log.Count(LogKind::Error, "The supplied component is null."), 1);

	Label& label = MakeLabel("text='before'");
	Localizer::ApplyLocalization(label, Localizer::Format(MakeLabel("tags='false'"), Localizer::Localize("play")));
	EXPECT_EQ(label.text(), "before");
	EXPECT_EQ(log.Count(LogKind::Error, "formatted for another type"), 1);
}

TEST_F(LocalizerTest, CasingFollowsTheLanguage) {
	Select("tr");
	EXPECT_EQ(Localizer::Localize("play").ToUpper().text(), "İYİ OYUN");
	const LocalizedString mixed("hELLO wORLD i", LanguageEnum::German);
	EXPECT_EQ(mixed.ToFirstUpper().text(), "Hello world i");
	EXPECT_EQ(mixed.ToTitleCase().text(), "Hello World I");
	EXPECT_EQ(LocalizedString().ToFirstUpper().text(), "");
}

TEST_F(LocalizerTest, ALabelWithAKeyFollowsTheLanguage) {
	Label& label = MakeLabel("text='...' key='level' tokens='3' casing='AllUpperCase'");
	EXPECT_EQ(label.text(), "...");
	Select("en");
	EXPECT_EQ(label.text(), "LEVEL 3");
	label.object().SetActive(false);
	Select("pt-BR");
	EXPECT_EQ(label.text(), "LEVEL 3");
	label.object().SetActive(true);
	EXPECT_EQ(label.text(), "NÍVEL 3");
	label.object().Find<LocalizedText>()->SetTokens({4});
	EXPECT_EQ(label.text(), "NÍVEL 4");
}

TEST_F(LocalizerTest, ADerivedTemplateReplacesTheKey) {
	Select("en");
	const auto base = Read("<Object name='Base'><Label key='lost'/></Object>");
	Object& derived = Read("<Object template='Base'><Label key='play'/></Object>", base)->Instantiate();
	EXPECT_EQ(derived.Find<Label>()->text(), "Play");
	EXPECT_FALSE(log.Has(LogKind::Error));
}

TEST_F(LocalizerTest, ArabicIsShapedAndOrderedForEachKindOfLabel) {
	Label& rich = MakeLabel("key='play'");
	Label& plain = MakeLabel("key='play' tags='false' wraps='false'");
	Select("ar");
	EXPECT_EQ(rich.text(), "\uFEB3\uFEFC\uFEE1");
	EXPECT_TRUE(rich.rightToLeft());
	EXPECT_EQ(plain.text(), "\uFEE1\uFEFC\uFEB3");
	EXPECT_FALSE(log.Has(LogKind::Error));
	MakeLabel("key='play' tags='false'");
	EXPECT_TRUE(log.Has(LogKind::Error, "RTL word-wrap"));
	Select("en");
	EXPECT_FALSE(rich.rightToLeft());
}

TEST(LocalizationSupport, DigitsAndBracketsKeepTheirSense) {
	EXPECT_EQ(LocalizationSupport::ApplyLanguageSupport("بَ (12)", LanguageEnum::Arabic, false), "(12) \uFE8F");
}

TEST(LocalizationSupport, MarkupKeepsItsOrder) {
	const std::array<const char*, 3> cases[] = {
		{"aé<b>cd</b>ef", "ef<b>cd</b>aé", "éa<b>dc</b>fe"},
		{"ab|cd\nef", "ab|cd\nef", "ba|dc\nfe"},
		{"ab{0}<size=9%>[xy]<size=>", "<size=>{0}<size=9%>[xy]ab", "ba{0}<size=9%>[xy]>=ezis<"},
	};
	const auto unchanged = [](std::string_view text) { return std::string(text); };
	for (const auto& [text, leftToRight, rightToLeft] : cases) {
		EXPECT_EQ(LocalizationSupport::ProcessWithSpecialCharacters(text, unchanged, false), leftToRight);
		EXPECT_EQ(LocalizationSupport::ProcessWithSpecialCharacters(text, unchanged, true), rightToLeft);
	}
}
