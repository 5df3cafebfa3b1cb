#include "Duel.h"
#include "game/battle/drops/ItemDrop.h"
#include "game/battle/feedback/CaptureText.h"
#include "game/battle/feedback/HealthBar.h"
#include "game/battle/feedback/HealthBarIcon.h"
#include "game/battle/feedback/HealthBar_OLD.h"
#include "game/battle/feedback/SkillText.h"
#include "game/battle/feedback/StatVFXHandler.h"
#include "game/battle/feedback/StatusText.h"
#include "game/battle/scenery/ParallaxBGController.h"
#include "game/battle/screens/ConversationBubble.h"
#include "game/battle/simulation/GameplayStatic.h"
#include "velmora/engine/picture/Screen.h"
#include "velmora/engine/scene/Templates.h"
#include "velmora/engine/scene/World.h"
#include "velmora/engine/text/Label.h"
#include "velmora/engine/ui/Row.h"
#include "velmora/engine/ui/Slider.h"

namespace {

class FeedbackTest : public Duel {
protected:
	static std::vector<std::string> IconTexts(const HealthBarFrame& bar) {
		std::vector<std::string> texts;
		for (const HealthBarIcon* icon : bar.statHolder->FindAllInChildren<HealthBarIcon>())
			texts.push_back(icon->iconNameText->text());
		return texts;
	}

	template<class View>
	View& Show(const std::string& address) {
		return *Templates::Get(address)->Instantiate(hero->healthBar->object().parent()).Find<View>();
	}
};

} // namespace

TEST_F(FeedbackTest, TheFillDropsAtOnceAndItsTrailFollows) {
	Begin();
	Wait(0.6);
	const HealthBar& bar = *foe->healthBar;
	SetHp(*foe, 400);
	foe->UpdateStat(CharacterStat::Shield, 200);
	Wait(0.2);
	EXPECT_FLOAT_EQ(bar.barImage->fillAmount(), 0.4f);
	EXPECT_GT(bar.damageFillImage->fillAmount(), 0.5f);
	EXPECT_FLOAT_EQ(bar.shieldSlider->fillAmount(), 0.6f);

	SetHp(*foe, 800);
	Wait(0.1);
	EXPECT_FLOAT_EQ(bar.healFillImage->fillAmount(), 0.8f);
	EXPECT_LT(bar.barImage->fillAmount(), 0.7f);
	EXPECT_EQ(bar.levelText->text(), "10");
	const Vector3 overHead = GameplayStatic::mainCameraInstance->ToScreen(
		foe->centerPosition() + Vector3{0, 0.6f * foe->bodyHeight()});
	EXPECT_LT((bar.object().transform().worldPosition() - overHead).length(), 1);
}

TEST_F(FeedbackTest, AReusedBarShowsTheSameStatusAgain) {
	Begin();
	HealthBar& bar = *foe->healthBar;
	foe->ResetTemporaryStats();
	foe->UpdateStat(CharacterStat::CriticalChance, 12.6f);
	foe->UpdateStat(CharacterStat::Attack, -3.2f, 100, -100);
	foe->UpdateStat(CharacterStat::StunAttack, 5);
	Step();
	std::vector<std::string> texts = IconTexts(bar);
	std::ranges::sort(texts);
	EXPECT_EQ(texts, (std::vector<std::string>{"-3", "13%"}));

	bar.ResetBar();
	EXPECT_TRUE(IconTexts(bar).empty());
	screens->ProvideHealthBar(*foe, false, &bar);
	EXPECT_EQ(IconTexts(bar).size(), 2u);
}

TEST_F(FeedbackTest, ATeamThatIsCleansedTogetherSaysSoOnce) {
	const Team party{MakeCritter("fox", {"blow"}), MakeCritter("pig", {"blow"}), MakeCritter("crab", {"blow"}),
		MakeCritter("owl", {"blow"}), MakeCritter("goat", {"blow"})};
	Fight(party, {MakeCritter("goat", {"blow"})});
	for (int time = 0; time < 2; ++time) {
		for (const Critter& critter : party) FighterOf(critter).UpdateStat(CharacterStat::Cleanse, 1);
		Wait(0.6);
		Picture("cleansed");
		EXPECT_EQ(World::Current().FindAll<SkillText>().size(), 1u);
		Wait(1.5);
	}
}

TEST_F(FeedbackTest, ThePlainBarReadsItsFighter) {
	Begin();
	const auto plain = Template::Read(R"(<Object name="Bar"> <Rectangle/> <Group/>
		<HealthBar_OLD slider="Slider" healthFillArea="Slider" barImage="Fill" destructedHpFill="Lost" burnImage="Burn"
			poisonImage="Poison" shieldFill="Shield" levelTextHolder="Level" levelText="Number" statPrefab="HealthBarIcon"
			statHolder="Statuses" canvasGroup="Bar" characterWalk="Fighter"/>
		<Object name="Fighter" template="Fighter" active="false"/>
		<Object name="Slider"> <Rectangle/> <Image/> <Slider fill="Fill"/> </Object>
		<Object name="Fill" template="HealthBarFill"/> <Object name="Lost" template="HealthBarFill"/>
		<Object name="Burn" template="HealthBarFill"/> <Object name="Poison" template="HealthBarFill"/>
		<Object name="Shield" template="HealthBarFill"/> <Object name="Level" template="HealthBarFill"/>
		<Object name="Number"> <Rectangle/> <Label/> </Object> <Object name="Statuses"> <Rectangle/> </Object>
	</Object>)",
		"Bar.xml", [](const std::string& address) { return Templates::Get(address); });
	auto& bar = *plain->Instantiate(foe->healthBar->object().parent()).Find<HealthBar_OLD>();
	bar.characterWalk = foe;
	foe->ResetTemporaryStats();
	foe->UpdateStat(CharacterStat::CriticalChance, 12.5f);
	SetHp(*foe, static_cast<float>(foe->characterHandler()->GetCharacterOriginalStat(CharacterStat::HP)) / 2);
	Step();
	bar.Refresh();
	EXPECT_FLOAT_EQ(bar.slider->value(), 0.5f);
	EXPECT_EQ(bar.levelText->text(), "10");
	EXPECT_EQ(IconTexts(bar), std::vector<std::string>{"CriticalChance 12.5"});

	SetHp(*foe, 0);
	bar.Refresh();
	EXPECT_FALSE(bar.slider->isActive());
}

TEST_F(FeedbackTest, AStatusTextRisesForASecond) {
	const Ref<Object> text(&Object::Make("Status"));
	text->Add<StatusText>();
	Wait(0.9);
	ASSERT_TRUE(text);
	EXPECT_GT(text->transform().worldPosition().y, 0);
	Wait(0.2);
	EXPECT_FALSE(text);
}

TEST_F(FeedbackTest, ACaptureTextWaitsFliesAndShrinks) {
	const auto capture = Template::Read(
		R"(<Object name="Capture"> <CaptureText captureBall="Ball" finalPosition="4 0 0"/>
		<Object name="Ball"> <Rectangle/> <Image/> </Object> </Object>)",
		"Capture.xml", {});
	const Ref<Object> ball(capture->Instantiate().FindNamed("Ball"));
	Wait(0.9);
	EXPECT_FALSE(ball->isActive());
	Wait(1);
	EXPECT_TRUE(ball->isActive());
	EXPECT_NEAR(ball->transform().worldPosition().x, 4, 0.2);
	EXPECT_LT(ball->transform().scale().x, 0.6f);
	Wait(0.3);
	EXPECT_FALSE(World::Current().Find<CaptureText>());
}

TEST_F(FeedbackTest, MarksCountTheHealth) {
	Begin();
	HealthBar& bar = *foe->healthBar;
	for (const auto& [health, marks] : {std::pair(1999.0f, 0u), {4500, 2}, {61000, 30}, {62000, 4}, {9e6f, 5}}) {
		HealthBar::RefreshSeparatorsStatic(*bar.separatorHolder, bar.separators, health, 1);
		EXPECT_EQ(bar.separatorHolder->object().FindAllInChildren<Image>().size(), marks) << health;
	}
}

TEST_F(FeedbackTest, AnEffectThatLoadsAfterItsEndIsNotMade) {
	Object& parent = Object::Make("Worn");
	const auto handler = Make<StatVFXHandler>(&parent, Get<StatusConditionManager>());
	handler->AddStatVFX(CharacterStat::Burn);
	handler->AddStatVFX(CharacterStat::Burn);
	handler->AddStatVFX(CharacterStat::Attack);
	Wait(0.1);
	EXPECT_EQ(parent.children().size(), 1u);
	handler->AddStatVFX(CharacterStat::Stun);
	handler->Dispose();
	Wait(0.1);
	EXPECT_TRUE(parent.children().empty());
}

TEST_F(FeedbackTest, ABubbleLingersAfterItsLineOrGoesWithItsSpeaker) {
	Begin();
	auto& bubble = Show<ConversationBubble>("ConversationBubble");
	bubble.onSpeechComplete.Bind([&] { bubble.object().SetActive(false); });
	bubble.Setup("I had a lucky feeling about you. It went away.", *foe, 0.8f);
	Wait(3.3);
	Picture("bubble");
	EXPECT_TRUE(bubble.isActive());
	Wait(0.7);
	EXPECT_FALSE(bubble.isActive());

	bubble.object().SetActive(true);
	bubble.Setup("Shh.", *foe, 0.8f);
	Wait(1);
	EXPECT_TRUE(bubble.isActive());
	foe->TriggerDestroy();
	Step();
	EXPECT_FALSE(bubble.isActive());
}

TEST_F(FeedbackTest, ABubbleStaysBelowTheSkillsOfABossWhoFillsTheScreen) {
	Begin();
	auto& bubble = Show<ConversationBubble>("ConversationBubble");
	constexpr float HeightOfAGiant = 20;
	bubble.Setup("Is it dinner? Please say it is dinner.", *foe, HeightOfAGiant);
	const Rect body = bubble.popupText->object().parent()->transform().rectangle()->screenArea();
	EXPECT_LE(body.top(), Screen::height() - 370);
	EXPECT_GT(body.top(), Screen::height() / 2);
}

TEST_F(FeedbackTest, DropsReportAndVanish) {
	Begin();
	int completed = 0;
	const ItemDrop::Route route{{500, 900}, {600, 1000}, {100, 1800}, [&] { ++completed; }};
	Show<ItemDrop>("ItemDrop").DropXp(5, route);
	auto& refused = Show<ItemDrop>("ItemDrop");
	refused.DropItemChestFull(Sprite::Find("icon-coin"), route);
	Wait(1.6);
	EXPECT_EQ(completed, 0);
	EXPECT_TRUE(refused.dropText->isActive());
	Wait(0.2);
	EXPECT_EQ(completed, 1);
	Wait(0.3);
	EXPECT_EQ(completed, 2);
	EXPECT_FALSE(World::Current().Find<ItemDrop>());
}

TEST_F(FeedbackTest, ParallaxLayersWrap) {
	auto& backdrop = Object::Make("Backdrop").Add<ParallaxBGController>();
	Object& layer = Object::Make("Foreground");
	layer.transform().SetPosition({-72, 0});
	backdrop.foregrounds = {&layer};
	Step(1);
	backdrop.Move(1);
	backdrop.SetCinematicMode(true);
	backdrop.Move(1);
	EXPECT_EQ(layer.transform().position().x, 72);
}
