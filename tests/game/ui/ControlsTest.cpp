#include "game/icons/SpriteAddressableHandler.h"
#include "game/ui/ShellFixture.h"
#include "game/ui/effects/ShinyMotionController.h"
#include "game/ui/effects/SyncBounceMotionController.h"
#include "game/ui/popups/GenericViewStackPopupView.h"
#include "game/ui/tabs/FluidTabButton.h"
#include "game/ui/tooltips/DescriptionTooltipView.h"
#include "game/ui/tooltips/EquipmentSlotWarningTooltip.h"
#include "game/ui/tooltips/GenericButtonTooltip.h"
#include "game/ui/transitions/CloudPopupTransitionViewController.h"
#include "game/ui/widgets/DragEventTrigger.h"
#include "velmora/engine/scene/Templates.h"
#include "velmora/platform/localization/LocalizedString.h"

namespace {

class ControlsTest : public ShellFixture {
protected:
	template<class T>
	T& Show(const std::string& address) {
		return *player.Show(address).Find<T>();
	}
	// A template that the test writes itself.
	template<class T>
	T& Build(std::string_view xml) {
		return *Template::Read(xml, "test", Templates::Get)->Instantiate(stage().get()).FindInChildren<T>();
	}
};

struct Behind : CloudPopupTransitionViewController<CloudPopupTransitionView> {
	NAMED(Behind);
	Behind(Ref<CloudPopupTransitionView> given, ViewControllerContext& context)
		: CloudPopupTransitionViewController(context) {
		SetView(*given);
	}
	void SetInteractable(bool) override {}
};

} // namespace

TEST_F(ControlsTest, AButtonWritesPricesAsRichText) {
	UiButton& button = Show<UiButton>("TextButton");
	const LocalizedString buy("Buy");
	button.SetAmount(1500, UIButtonIcon::Coin, Color::White);
	EXPECT_EQ(button.text->text(), "<sprite=1><color=#FFFFFFFF> 1500");
	button.SetAmount(0, UIButtonIcon::Gem, Color::Of(0xFFAA00, 0));
	EXPECT_EQ(button.text->text(), "<color=#FFAA0000> free");
	button.SetTextWithAmount(buy, 300, UIButtonIcon::DungeonTicket1, Color::Of(0xFF0000));
	EXPECT_EQ(button.text->text(), "Buy <sprite=5><color=#FF0000FF>300");
	button.SetTextWithAmount(buy, 0, UIButtonIcon::Coin, Color::White);
	EXPECT_EQ(button.text->text(), "Buy <color=#FFFFFFFF>free");
}

TEST_F(ControlsTest, AButtonSoundsAndBouncesWithoutDrifting) {
	UiButton& button = Show<UiButton>("TextButton");
	int clicks = 0;
	int sounds = 0;
	button.SetOnClickCallback([&] { ++clicks; });
	const Token listening = PlayUISoundEvent::Bind([&] { ++sounds; });
	player.Tap("TextButton");
	EXPECT_LT(button.object().transform().scale().x, 1);
	button.SetInteractable(false);
	player.TapAt(button.object().transform().worldPosition().flat());
	button.Invoke();
	button.SetActive(false);
	EXPECT_EQ(button.object().transform().scale().x, 1);
	EXPECT_EQ(clicks, 2);
	EXPECT_EQ(sounds, 2);

	const Ref<IClickable> copy = button.Instantiate(*stage(), true);
	copy->Invoke();
	EXPECT_EQ(copy->rectangle()->screenArea(), button.rectangle()->screenArea());
	EXPECT_EQ(clicks, 2);
	listening->Dispose();
}

TEST_F(ControlsTest, AnImageShowsItsOwnSpriteUntilThatOfItsLastProviderArrives) {
	auto& image = Build<AsyncImage>(
		R"(<Object><Rectangle/><AsyncImage sprite="look/icon-egg" tint="white/0"/></Object>)");
	const auto wanted = Make<SpriteAddressableHandler>(AssetKey("look/icon-map"));
	const auto replaced = Make<SpriteAddressableHandler>(AssetKey("look/icon-gift"));
	image.SetProvider(replaced);
	image.SetProvider(wanted);
	EXPECT_EQ(image.sprite().address(), Sprite::Find("look/icon-egg").address());
	player.Wait(1);
	EXPECT_EQ(image.sprite(), wanted->sprite());
	EXPECT_EQ(image.alpha(), 1);

	image.Hide();
	image.SetProvider(wanted);
	player.Wait(1);
	EXPECT_EQ(image.alpha(), 0);
	image.DisableFade();
	image.SetProvider(replaced);
	EXPECT_EQ(image.alpha(), 1);
}

TEST_F(ControlsTest, APressIsATapALongPressOrADrag) {
	auto& drag = Build<DragEventTrigger>(R"(<Object name="Pad"><Rectangle size="600"/><Touchable/>
		<LongPressEventTrigger/><DragEventTrigger longPressEventTrigger="Pad"/></Object>)");
	std::string events;
	drag.longPressEventTrigger->onTap().Bind([&] { events += "tap "; });
	drag.longPressEventTrigger->onLongPress().Bind([&] { events += "long "; });
	drag.onEndDrag().Bind([&] { events += "drag"; });
	player.LongPress("Pad", 0.3);
	player.LongPress("Pad", 2.5);
	player.Drag("Pad", {100, 0});
	EXPECT_EQ(events, "tap long drag");
}

TEST_F(ControlsTest, TapBurstsAreReused) {
	const Object& layer = *player.WaitFor("NewGameScene[0]").FindNamed("Taps");
	for (int tap = 0; tap < 3; ++tap) {
		player.TapAt({300, 900});
		player.Wait(2);
	}
	EXPECT_EQ(layer.children().size(), 2); // the sample and one burst
}

TEST_F(ControlsTest, WhatCallsForAttentionMovesInStep) {
	constexpr auto xml =
		R"(<Object name="A"><Rectangle/><Image/><SyncBounceMotionController/><ShinyMotionController shinyEffects="A"/></Object>)";
	Image& early = Build<Image>(xml);
	player.Wait(2);
	Image& late = Build<Image>(xml);
	player.WaitUntil("a bounce", [&] { return early.object().transform().scale().x > 1.05f; });
	EXPECT_EQ(late.object().transform().scale(), early.object().transform().scale());
	EXPECT_EQ(late.shineLocation(), early.shineLocation());
	EXPECT_TRUE(late.shineLocation() > 0 && late.shineLocation() < 1);
}

TEST_F(ControlsTest, FluidTabsFillTheirRowAndKeepTheirPipWhileOpen) {
	Row& row = Build<Row>(R"(<Object><Rectangle size="1000 100"/><Row spacing="10" padding="20 20 0 0"/>
		<Object name="Tab"><Rectangle/><SizeHint/>
			<FluidTabButton iconContainer="Icon" layoutElement="Tab" expandedWidth="400" pipLayout="Pip" closeLayout="Cross"/>
			<Object name="Icon"><Rectangle/></Object><Object name="Pip"/><Object name="Cross"/>
		</Object></Object>)");
	FluidTabButton& tab = *row.object().FindInChildren<FluidTabButton>();
	FluidTabButton& other = *tab.object().Copy().Find<FluidTabButton>();
	tab.object().Copy();
	for (FluidTabButton* each : row.object().FindAllInChildren<FluidTabButton>()) each->BakeLayout(row);
	tab.SetSelected(true);
	player.Wait(0.5);
	EXPECT_EQ(tab.rectangle()->width(), 400);
	EXPECT_EQ(other.rectangle()->width(), 270);

	tab.ShowCloseLayout();
	tab.HasNotifications(true);
	EXPECT_FALSE(tab.pipLayout->isActive());
	tab.HideCloseLayout();
	EXPECT_TRUE(tab.pipLayout->isActive());
	tab.Disable();
	tab.Enable();
	EXPECT_FALSE(tab.pipLayout->isActive());
}

TEST_F(ControlsTest, ATooltipStaysOnTheScreenWhileItsTipPoints) {
	auto& warning = Show<EquipmentSlotWarningTooltip>("EquipmentSlotWarningTooltip");
	warning.Present("Almost a set", "Two pieces give 10 % more attack.", "1 of 2 slots", {980, 1200}, true);
	auto& tooltip = Show<GenericButtonTooltip>("GenericButtonTooltip");
	bool pressed = false;
	tooltip.PresentGenericButtonTooltip({90, 600}, {"sell_label", [&] { pressed = true; }, UIButtonStyle::Sell});
	player.Wait(0.5);
	player.Picture("tooltips");
	EXPECT_NEAR(tooltip.body->screenArea().left, tooltip.edgePadding, 0.1);
	EXPECT_NEAR(warning.body->screenArea().right(), 1080 - warning.edgePadding, 0.1);
	EXPECT_NEAR(tooltip.tip->screenArea().middle().x, 90, 0.1);

	player.Tap("TooltipButton");
	EXPECT_TRUE(pressed && tooltip.IsVisible());
	player.Wait(0.5);
	EXPECT_FALSE(tooltip.IsVisible());
}

TEST_F(ControlsTest, EachTapOnALinkOpensOrClosesItsDescription) {
	Label& text = Build<Label>(
		R"(<Object><Rectangle size="600 100"/><Label text="&lt;link=It stings&gt;Poison&lt;/link&gt;"/></Object>)");
	auto& tooltip = Show<DescriptionTooltipView>("DescriptionTooltipView");
	tooltip.Setup(&text);
	for (const bool opens : {true, false, true}) {
		tooltip.HandlePointerClick({.position = text.object().transform().worldPosition().flat(), .pressPosition = {}});
		player.Wait(0.5);
		EXPECT_EQ(player.SeesText("It stings"), opens);
	}
}

TEST_F(ControlsTest, AStackOfPagesSlidesUpAndFadesItsContent) {
	auto& view = Build<GenericViewStackPopupView>(R"(<Object name="Pages"><Rectangle anchors="0 0 1 1"/><Group/>
		<GenericViewStackPopupView viewGroup="Pages" bgImage="Far" fallbackBgImage="Plain" backButton="Back" viewStackParent="In" contentGroup="In"/>
		<Object name="Plain"><Image/></Object><Object name="Far"><Rectangle/><AsyncImage/></Object>
		<Object name="In"><Group/></Object><Object name="Back" template="IconButton"/></Object>)");
	EXPECT_EQ(view.object().transform().worldPosition().y, -960);
	view.Setup(Make<SpriteAddressableHandler>(AssetKey("look/icon-map")));
	Finish(view.HideContent({}));
	player.Wait(0.5);
	EXPECT_TRUE(view.isOpen() && view.contentGroup->alpha() == 0 && !view.fallbackBgImage->isActive());
	EXPECT_EQ(view.object().transform().worldPosition().y, 960);
}

TEST_F(ControlsTest, APopupBehindCloudsShowsItsContentOnlyWhileItIsOpen) {
	const Ref<CloudPopupTransitionView> view = &Build<CloudPopupTransitionView>(
		R"(<Object><Rectangle anchors="0 0 1 1"/>
		<CloudPopupTransitionView clouds="Cover" canvasGroup="In"/>
		<Object name="In"><Group/></Object><Object name="Cover" template="CloudTransitionView"/></Object>)");
	const auto popup = popups().Push<Behind>(PopupFactory::DefaultPresentationArgs, view);
	player.Wait(0.8);
	player.Picture("clouds");
	EXPECT_EQ(view->canvasGroup->alpha(), 0);
	player.WaitUntil("the opening", [&] { return popup->isOpen(); });
	EXPECT_EQ(view->canvasGroup->alpha(), 1);
	Finish(popup->CloseAsync({}));
	EXPECT_FALSE(view);
}
