#include "Duel.h"
#include "engine/scene/Templates.h"
#include "engine/scene/World.h"
#include "engine/text/Label.h"
#include "engine/ui/Row.h"
#include "game/battle/drops/ItemDrop.h"
#include "game/battle/feedback/HealthBar.h"
#include "game/battle/feedback/HealthBarIcon.h"
#include "game/battle/feedback/StatVFXHandler.h"
#include "game/battle/scenery/ParallaxBGController.h"
#include "game/battle/screens/ConversationBubble.h"
#include "game/battle/simulation/GameplayStatic.h"

namespace {

class FeedbackTest : public Duel {
protected:
	static std::vector<std::string> IconTexts(const HealthBar& bar) {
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
