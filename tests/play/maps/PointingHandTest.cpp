/*
 * Tests the prompt that points a hand at one button after another and lets the player press
 * nothing but a copy of the current target. The fixture adds real buttons that count their taps,
 * and PointAt passes the prompt functions that return them. A target may thus move or turn up
 * late. One that stays away makes the prompt give up and free the input again.
 */
#include "game/campaign/gameplay/IGameplayWriter.h"
#include "game/tutorials/screens/InteractionPromptPopupView.h"
#include "game/tutorials/screens/InteractionPromptPopupViewController.h"
#include "game/ui/popups/PopupArguments.h"
#include "game/ui/popups/PopupFactory.h"
#include "game/ui/popups/PopupPresentationArgs.h"
#include "game/ui/widgets/UiButton.h"
#include "kit/TestPlayer.h"
#include "velmora/base/time/TimeSpan.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/tasks/Task.h"
#include "velmora/engine/ui/CustomEventSystem.h"
#include "velmora/engine/ui/Rectangle.h"

namespace {

using Prompt = InteractionPromptPopupViewController;
constexpr const char* Copy = "InteractionPromptPopupView/Target/UiButton";

class PointingHand : public testing::Test {
protected:
	PointingHand() { player.Get<IGameplayWriter>().SetInfiniteWalkingEnabled(true); }

	std::shared_ptr<Prompt> PointAt(std::vector<PopupFactory::ClickableGetter> targets,
		std::vector<HandFlags> hands = {}, std::optional<TimeSpan> delay = {}) {
		return std::dynamic_pointer_cast<Prompt>(player.Get<PopupFactory>().CreateInteractionPromptPopup(
			std::move(targets), false, PopupShowBehavior::None, HandFlags::None, std::move(hands), delay));
	}

	// The counter is captured by reference and has to outlive the last tap on the button.
	Ref<UiButton> AddButton(Vector2 place, int& taps) {
		Object& button = player.Show("TextButton");
		button.transform().rectangle()->SetAnchoredPosition(place);
		button.SetParent(&player.WaitFor("CampaignModeView"));
		button.Find<UiButton>()->AddListener([&taps] { ++taps; });
		return button.Find<UiButton>();
	}

	TestPlayer player{PreparedSave::AfterLessons};
};

} // namespace

TEST_F(PointingHand, PassesEachTapOnOnceAndLetsNothingElseThrough) {
	int firstTaps = 0;
	int secondTaps = 0;
	const auto first = AddButton({-200, 0}, firstTaps);
	const auto second = AddButton({200, 0}, secondTaps);
	const auto prompt = PointAt(
		{[=] { return first; }, [=] { return second; }}, {HandFlags::None, HandFlags::FlipHorizontal});
	player.WaitFor(Copy);
	// Neither Back nor a tap on the second button gets past the prompt while the first is the
	// target.
	player.Back();
	player.TapAt(second->rectangle()->screenArea().middle());
	player.Tap(Copy);
	EXPECT_EQ(firstTaps, 1);
	EXPECT_EQ(secondTaps, 0);

	// Moves the target while it is pointed at. Two steps later the hand must be level with it
	// again.
	second->rectangle()->SetAnchoredPosition({100, 300});
	player.Step(2);
	const Transform& hand = player.WaitFor("InteractionPromptPopupView/Hand").transform();
	EXPECT_EQ(hand.scale(), Vector3(-1, 1, 1));
	EXPECT_NEAR(hand.worldPosition().y, second->rectangle()->screenArea().middle().y, 1);
	player.Tap(Copy);
	player.WaitUntilGone<InteractionPromptPopupView>();
	EXPECT_EQ(secondTaps, 1);
	EXPECT_FALSE(prompt->gaveUp());
}

TEST_F(PointingHand, WaitsForALateTargetAndGivesUpOnOneThatNeverComes) {
	int taps = 0;
	Ref<UiButton> late;
	// The first function returns null until late is assigned, which it sees through the reference.
	// The second returns null for good, so the prompt has to give up on it.
	const auto prompt = PointAt({[&] { return late; }, [] { return nullptr; }}, {}, TimeSpan::FromSeconds(0.5));
	player.Wait(1.3);
	EXPECT_FALSE(CustomEventSystem::Instance()->isProcessing());
	late = AddButton({}, taps);
	player.Wait(0.5);
	EXPECT_FALSE(player.Sees(Copy));
	player.Tap(Copy);

	player.WaitUntil("its end", [&] { return prompt->dismissed(); });
	EXPECT_TRUE(prompt->gaveUp());
	EXPECT_TRUE(CustomEventSystem::Instance()->isProcessing());
}
