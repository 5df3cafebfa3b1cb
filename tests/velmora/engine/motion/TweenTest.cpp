/*
 * Runs tweens and sequences through engine.Step and compares the end values and the order in which
 * callbacks report. Unlike a clip, a tween counts the whole of the first frame after it is made.
 * Callbacks append words to one list, so a single comparison covers both how often and in which
 * order they ran. Handles may be dropped, since the engine keeps a running motion by itself.
 */
#include "velmora/base/random/Random.h"
#include "velmora/engine/Engine.h"
#include "velmora/engine/motion/ComponentMotions.h"
#include "velmora/engine/picture/Group.h"
#include "velmora/engine/tasks/Waits.h"
#include "velmora/engine/ui/Rectangle.h"

#include <gtest/gtest.h>

namespace {

using Texts = std::vector<std::string>;

class TweenTest : public testing::Test {
protected:
	// The text is copied into the callback, but the list is reached through the fixture. It is
	// declared before the engine and so outlives it.
	std::function<void()> Say(std::string text) {
		return [this, text] { said.push_back(text); };
	}
	void Step(int frames = 1, double seconds = 0.1) {
		for (int i = 0; i < frames; ++i) engine.Step(seconds);
	}
	float x() const { return object.transform().position().x; }

	Texts said;
	Engine engine;
	Object& object = Object::Make("Moved");
};

TEST_F(TweenTest, EasingsFollowTheirFormulas) {
	const struct {
		Easing easing;
		double time, share;
	} cases[] = {{Easing::Linear, 0.25, 0.25}, {Easing::OutQuad, 0.5, 0.75}, {Easing::InCubic, 0.5, 0.125},
		{Easing::InOutQuad, 0.25, 0.125}, {Easing::InOutQuad, 0.75, 0.875}, {Easing::OutBack, 0.5, 1.0876975},
		{Easing::InBounce, 0.5, 0.234375}, {Easing::OutBounce, 0.5, 0.765625}, {Easing::InCirc, 0.6, 0.2}};
	for (const auto& each : cases) EXPECT_NEAR(Ease(each.easing, each.time), each.share, 1e-6) << NameOf(each.easing);
	// Halfway between the points (1, 2) and (3, 0) the value is 1.
	EXPECT_FLOAT_EQ((Curve{{0, 0}, {1, 2}, {3, 0}}).At(2), 1);
}

TEST_F(TweenTest, EndsWithADelayOfEqualLengthAtTheExactValue) {
	// The list comes in as a parameter, which a coroutine copies into its frame; a capture would
	// live in the lambda object instead.
	auto wait = [](Texts* said) -> Task<> {
		co_await Delay(0.7);
		said->push_back("delay");
	};
	MoveTo(object, {0.1f, 0, 0}, 0.7).WhenCompleted(Say("tween"));
	wait(&said).Forget();
	Step(6);
	EXPECT_TRUE(said.empty());
	Step();
	// Both end in the seventh frame, and the waiting task goes on before the tween reports.
	EXPECT_EQ(said, (Texts{"delay", "tween"}));
	EXPECT_EQ(x(), 0.1f);
}

TEST_F(TweenTest, ATweenOfNoLengthReportsInTheNextMotionPhase) {
	MoveTo(object, {5, 0, 0}, 0).WhenCompleted(Say("done"));
	EXPECT_TRUE(said.empty());
	Step();
	EXPECT_EQ(said, (Texts{"done"}));
	EXPECT_EQ(x(), 5);
}

TEST_F(TweenTest, ALongFrameRunsEveryStepOnceAndInOrder) {
	Sequence sequence;
	sequence.Append(MoveTo(object, {1, 0, 0}, 1).WhenCompleted(Say("a")))
		.InsertCallback(0.5, Say("half"))
		.AppendCallback(Say("between"))
		.AppendPause(0.2)
		.Append(
			MoveTo(object, {3, 0, 0}, 0.5).WhenStarted(Say("b starts at " + std::to_string(1))).WhenCompleted(Say("b")))
		.Join(ScaleTo(object, 2, 0.3).SetDelay(0.1).WhenCompleted(Say("joined")));
	sequence.WhenCompleted(Say("end"));
	Step();
	// On the sequence's clock, a ends at 1 and the pause at 1.2, where b starts and runs until
	// 1.7. The joined tween waits 0.1 and lasts 0.3, so it ends at 1.6, before b.
	Step(1, 3);
	EXPECT_EQ(said, (Texts{"half", "a", "between", "b starts at 1", "joined", "b", "end"}));
	EXPECT_EQ(x(), 3);
}

TEST_F(TweenTest, LoopsRestartOrRunToAndFro) {
	MoveTo(object, {1, 0, 0}, 1).SetEasing(Easing::Linear).SetLoops(3, true).WhenCompleted(Say("done"));
	Step();
	Step(1, 1.15);
	// 0.1 + 1.15 = 1.25 seconds: the second round runs back and has covered a quarter, which
	// leaves 0.75. The third runs forward again, so the end is 1.
	EXPECT_NEAR(x(), 0.75, 1e-5);
	Step(1, 2);
	EXPECT_EQ(x(), 1);
	EXPECT_EQ(said, (Texts{"done"}));

	Sequence sequence;
	sequence.Append(MoveTo(object, {2, 0, 0}, 0.5)).AppendCallback(Say("round"));
	sequence.SetLoops(-1);
	Step();
	Step(1, 1.75);
	// 1.85 seconds pass the ends of three rounds of 0.5.
	EXPECT_EQ(said, (Texts{"done", "round", "round", "round"}));
	// On an endless loop, completing returns, and inner callbacks do not run.
	sequence.Complete();
	EXPECT_EQ(said.size(), 4u);
	EXPECT_FALSE(sequence.isActive());
	EXPECT_EQ(x(), 2);
}

TEST_F(TweenTest, AnEndlessSequencePassesEveryRoundWhateverItsLength) {
	Sequence().AppendCallback(Say("round")).Append(MoveTo(object, {1, 0, 0}, 0.4)).AppendPause(5).SetLoops(-1);
	Step();
	// A round lasts 5.4 seconds and calls at its start. 541.1 seconds hold 100 full rounds and the
	// start of one more, hence 101 calls.
	Step(1, 100 * 5.4 + 1);
	EXPECT_EQ(said.size(), 101u);
}

TEST_F(TweenTest, KillingReportsNoCompletionAndCancelsWhoeverWaits) {
	auto tween = MoveTo(object, {1, 0, 0}, 1).WhenCompleted(Say("completed")).WhenKilled(Say("killed"));
	auto waiting = tween.Wait();
	Step(3);
	// Kill leaves the object where it is, tells WhenKilled and cancels the waiting task.
	tween.Kill();
	EXPECT_EQ(waiting.outcome(), TaskOutcome::Cancelled);
	const float left = x();
	Step(20);
	EXPECT_EQ(said, (Texts{"killed"}));
	EXPECT_EQ(x(), left);

	auto silent = MoveTo(object, {9, 0, 0}, 1).WhenKilled(Say("never"));
	auto orphan = silent.Wait();
	// When the target itself is destroyed, WhenKilled stays silent, but whoever waits is still
	// cancelled.
	object.Destroy();
	Step();
	EXPECT_EQ(orphan.outcome(), TaskOutcome::Cancelled);
	EXPECT_EQ(said, (Texts{"killed"}));
	EXPECT_EQ(Tweens::count(), 0u);
}

TEST_F(TweenTest, ATweenThatPausesBelongsToItsTargetStill) {
	auto paused = MoveTo(object, {1, 0, 0}, 1).WhenKilled(Say("killed"));
	paused.Pause();
	Step();
	// Killing by target finds paused tweens too, and reports them as killed.
	Tweens::Kill(&object);
	EXPECT_FALSE(paused.isActive());

	auto orphan = MoveTo(object, {1, 0, 0}, 1).WhenKilled(Say("never"));
	orphan.Pause();
	auto waiting = orphan.Wait();
	Step();
	object.Destroy();
	// Starting a tween on an object already destroyed must neither report completion nor leave a
	// tween behind.
	MoveTo(object, {1, 0, 0}, 1).WhenCompleted(Say("moved what is gone"));
	Step(12);
	EXPECT_EQ(waiting.outcome(), TaskOutcome::Cancelled);
	EXPECT_EQ(said, (Texts{"killed"}));
	EXPECT_EQ(Tweens::count(), 0u);
}

TEST_F(TweenTest, MovingAlongOneAxisLeavesTheOthersFree) {
	auto& rectangle = object.Add<Rectangle>();
	MoveAnchoredTo(rectangle, Axis::X, 3, 0.1);
	MoveTo(object, Axis::Y, 5, 0.1);
	MoveWorldTo(object, Axis::Z, 7, 0.1);
	Step(3);
	// Each tween writes its own axis alone; if one wrote the whole position, it would undo the
	// other two.
	EXPECT_EQ(object.transform().position(), Vector3(3, 5, 7));
}

TEST_F(TweenTest, AHiddenPopupFinishesOpening) {
	auto& group = object.Add<Group>();
	group.SetAlpha(0);
	float highest = 0;
	Sequence opening;
	opening.Append(ScaleTo(object, 2, 0.3).SetEasing(Easing::OutBack));
	opening.Join(FadeTo(group, 1, 0.3).SetEasing(Easing::OutBack).WhenStepped([&] {
		highest = std::max(highest, group.alpha());
	}));
	opening.WhenCompleted(Say("open"));
	Step();
	object.SetActive(false);
	Step(3);
	EXPECT_EQ(said, (Texts{"open"}));
	EXPECT_EQ(object.transform().scale().x, 2);
	// OutBack runs past its goal before it settles, but alpha must stop at 1. The steps also go on
	// while the object is inactive.
	EXPECT_EQ(highest, 1);
}

TEST_F(TweenTest, AKeptSequenceCanRunBackwardsWithoutCallbacks) {
	Sequence intro;
	intro.Append(MoveTo(object, {4, 0, 0}, 1)).AppendCallback(Say("callback"));
	// Keep holds the sequence beyond its end, so that it can be run again in either direction.
	intro.Keep().WhenRewound(Say("rewound"));
	Step(12);
	intro.PlayBackwards();
	Step(12);
	EXPECT_EQ(said, (Texts{"callback", "rewound"}));
	EXPECT_EQ(x(), 0);
	intro.Play();
	Step(12);
	EXPECT_EQ(x(), 4);
	// Backwards the callback is skipped, but the second run forward calls it again: callback,
	// rewound, callback.
	EXPECT_EQ(said.size(), 3u);
}

TEST_F(TweenTest, ACompletedAndResetSequenceIsGoneAndCanBeFilledAgain) {
	Sequence sequence;
	sequence.Append(MoveTo(object, {4, 0, 0}, 1)).AppendCallback(Say("callback")).Keep();
	// A second handle to the same motion, to see that the reset ends it for all handles and does
	// not merely empty this one.
	const Tween before = sequence;
	Step(2);
	// Jumps to the end values without the callback, then leaves an empty sequence ready for new
	// steps.
	sequence.CompleteAndReset();
	EXPECT_EQ(x(), 4);
	EXPECT_FALSE(before.isActive());
	sequence.Append(MoveTo(object, {7, 0, 0}, 0.1));
	Step(3);
	EXPECT_EQ(x(), 7);
	EXPECT_TRUE(said.empty());
}

TEST_F(TweenTest, PunchesShakesAndPathsEndWhereTheyShould) {
	const RandomState before = Random::state();
	Punch(object, Property::Scale, {0.5f, 0.5f, 0}, 0.4);
	Shake(object, Property::Position, {1, 1, 0}, 0.4);
	EXPECT_EQ(Random::state(), before) << "the game's random numbers are left alone";
	// 0.18 of 0.4 seconds is in the middle of both motions, where they must be away from their
	// start.
	Step(3, 0.06);
	EXPECT_NE(object.transform().scale(), Vector3(1, 1, 1));
	EXPECT_NE(object.transform().position(), Vector3());
	Step(10);
	EXPECT_EQ(object.transform().scale(), Vector3(1, 1, 1));
	EXPECT_EQ(object.transform().position(), Vector3());

	// The repeated point makes a stretch of no length. After 0.5 seconds half of the path of 4 is
	// done, so x is near 2.
	MoveAlong(object, {{0, 0, 0}, {2, 0, 0}, {2, 0, 0}, {4, 0, 0}}, 1).SetEasing(Easing::Linear);
	Step();
	Step(1, 0.4);
	EXPECT_NEAR(x(), 2, 0.05);
	Step(1, 0.6);
	EXPECT_EQ(x(), 4);
}

}  // namespace
