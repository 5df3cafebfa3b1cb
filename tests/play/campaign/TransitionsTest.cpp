#include "game/battle/screens/transitions/FadeTransitionView.h"
#include "game/battle/screens/transitions/GameplayTransitionsViewController.h"
#include "game/battle/simulation/GameplaySimulator.h"
#include "game/critters/NewCharacterHandler.h"
#include "game/roster/IRosterReader.h"
#include "game/ui/controllers/ViewControllerFactory.h"
#include "game/wallet/AmountText.h"
#include "play/campaign/CampaignPlay.h"
#include "velmora/engine/picture/Image.h"

#include <gtest/gtest.h>

namespace {

class Transitions : public testing::Test {
protected:
	Transitions() { DisableBattles(player); }

	double SecondsOf(const Task<>& effect) {
		int frames = 0;
		player.WaitUntil("the end of an effect", [&] { return effect.isEnded() || !++frames; });
		return frames * TestPlayer::FrameSeconds;
	}
	float Coverage() {
		const Image& layer = *transitions->viewObject()->FindInChildren<FadeTransitionView>()->layer1;
		return layer.enabled() ? layer.fillAmount() : 0;
	}

	TestPlayer player{PreparedSave::AfterLessons};
	const OnScreen<GameplayTransitionsViewController> transitions{
		player, player.Get<ViewControllerFactory>().CreateGameplayTransitions(player.scope().Get<IRosterReader>())};
	CancellationSource source;
};

constexpr double Tolerance = 2.1 * TestPlayer::FrameSeconds;

} // namespace

TEST_F(Transitions, NoFlowIsLeftWaitingForAnEffectThatWasReplacedOrCancelled) {
	const Task<> replaced = transitions->PlayEnterLeftTransition(source.token());
	const Task<> glow = transitions->PlayPortalEnterTransition({});
	player.Step(3);
	const Task<> exit = transitions->PlayExitRightTransition({});
	transitions->PlayPortalExitTransition({}).Forget();
	EXPECT_EQ(replaced.outcome(), TaskOutcome::Done);
	EXPECT_EQ(glow.outcome(), TaskOutcome::Done);
	source.Cancel();
	EXPECT_FALSE(exit.isEnded()) << "the token of the former wipe does not count";
	SecondsOf(exit);
	EXPECT_EQ(Coverage(), 0);

	const CancellationToken token = source.Replace();
	const Task<> wipe = transitions->PlayEnterRightTransition(token);
	const Task<> portal = transitions->PlayPortalEnterTransition(token);
	source.Cancel();
	EXPECT_EQ(wipe.outcome(), TaskOutcome::Done);
	EXPECT_EQ(Coverage(), 1);
	EXPECT_EQ(portal.outcome(), TaskOutcome::Cancelled);
}

TEST_F(Transitions, OnlyWipesFollowTheGameSpeed) {
	GameplaySimulator::SetSpeed(2);
	EXPECT_NEAR(SecondsOf(transitions->PlayExitLeftTransition({})), 0.15, Tolerance);
	EXPECT_NEAR(SecondsOf(transitions->PlayPortalExitTransition({})), 1.5, Tolerance);

	const auto boss = player.Get<IRosterReader>().GetPartyMember(1);
	EXPECT_NEAR(SecondsOf(transitions->PlayBossTransition(boss, {})), 1.07, Tolerance);
	EXPECT_EQ(player.TextOf("BossPower"), ToGroupedString(static_cast<int>(boss->powerScore().value())));
	player.WaitUntilGone("BossTransitionView", 1.2);

	const Task<> cancelled = transitions->PlayBossTransition(boss, source.token());
	player.Wait(0.5);
	source.Cancel();
	EXPECT_EQ(cancelled.outcome(), TaskOutcome::Cancelled);
	EXPECT_FALSE(player.Sees("BossTransitionView"));

	transitions->PlayAreaNameTransition("portal_label", 4, 2);
	player.WaitForText("Off we go! - 5");
	player.WaitForText("Third Helping");
	player.Wait(0.4);
	player.Picture("area-name");
}
