/*
 * Plays keyed clips on a fighter with a ball below it and watches the ball's position and the
 * numbers that events say. Clips are chosen by parameters or by name, and engine.Step is what
 * moves them on. A newly chosen clip begins in one step and advances from the next, which is why
 * many tests take a short or empty step first.
 */
#include "kit/RecordingLog.h"
#include "velmora/engine/Engine.h"
#include "velmora/engine/motion/Animator.h"
#include "velmora/engine/motion/Operations.h"
#include "velmora/engine/picture/Image.h"
#include "velmora/engine/ui/Rectangle.h"

#include <gtest/gtest.h>

namespace {

using Texts = std::vector<std::string>;

class Listener : public Component, public IOperations {
public:
	void ListOperations(Operations& operations) override {
		operations("Say", this, &Listener::Say)("SwitchOff", this, &Listener::SwitchOff)(
			"Follow", this, &Listener::Follow);
	}
	void Say(std::int32_t number) { said.push_back(std::to_string(number)); }
	void SwitchOff() { object().Find<Animator>()->SetEnabled(false); }
	void Follow() { object().Find<Animator>()->Play("Once"); }

	Texts said;
};

class ClipTest : public testing::Test {
protected:
	ClipTest() {
		// The order of the clips is their rank within a layer: one that is listed earlier wins
		// over a later one. With state at 1 from the start, Walk is what plays when nothing above
		// it is asked for.
		animator.SetClips(ClipBook::Read(R"(<Clips>
			<Parameter name="state" value="1"/> <Parameter name="dead"/> <Parameter name="glows"/> <Trigger name="hurt"/>
			<Clip name="Gone" seconds="0.1" stays="true"/>
			<Clip name="Dead" when="dead" seconds="1"> <Child name="Ball" x="0 0, 1 -5"/> </Clip>
			<Clip name="Hurt" when="hurt" seconds="1"> <Child name="Ball" x="0 3"/> <Event time="0" call="Say" number="7"/> </Clip>
			<Clip name="Once" seconds="1">
				<Child name="Ball" x="0 0, 1 10"/>
				<Event time="0" call="Say" number="1"/> <Event time="1" call="Say" number="3"/> <Event time="0.5" call="Say" number="2"/>
			</Clip>
			<Clip name="Chain" seconds="0.5"> <Event time="0.5" call="Follow"/> </Clip>
			<Clip name="Stopping" seconds="1" straight="true">
				<Child name="Ball" x="0 0, 1 10"/> <Event time="0.5" call="SwitchOff"/> <Event time="0.6" call="Say" number="4"/>
			</Clip>
			<Clip name="Walk" when="state=1" seconds="0.4" loops="true">
				<Child name="Ball" x="0 1, 0.2 2, 0.4 1"/> <Event time="0.2" call="Say" number="0"/>
			</Clip>
			<Clip name="Stand" when="state=0" seconds="1" loops="true"> <Child name="Ball" x="0 100"/> </Clip>
			<Clip name="Glow" when="glows" seconds="1" loops="true" layer="1"> <Child name="Ball" scale="0 2"/> </Clip>
		</Clips>)",
			"Test.clips"));
	}
	float x() const { return ball.transform().position().x; }

	Engine engine;
	Object& object = Object::Make("Fighter");
	Object& ball = Object::Make("Ball", &object);
	Listener& listener = object.Add<Listener>();
	Animator& animator = object.Add<Animator>();
};

TEST_F(ClipTest, EveryEventThatAFramePassesIsCalledOnceAndInOrder) {
	animator.SetInteger("state", 0);
	// Chain calls Follow at its end, which starts Once in the middle of the same frame. The events
	// of Once are written in the order 1, 3, 2 but must be called by their time. At rate 100 a
	// single step is longer than both clips together.
	for (const double rate : {1.0, 100.0}) {
		listener.said.clear();
		animator.SetRate(rate);
		animator.Play("Chain");
		engine.Step(0.1);
		engine.Step(3);
		engine.Step(3);
		EXPECT_EQ(listener.said, (Texts{"1", "2", "3"}));
		EXPECT_EQ(animator.playing(), "Stand");
	}
}

TEST_F(ClipTest, AnEventMaySwitchTheAnimatorOffAndItGoesOnFromThere) {
	animator.Play("Stopping");
	engine.Step(0);
	// The frame is far longer than the clip, yet time halts at the event: at 0.5 seconds x is 0.5
	// * 10 = 5, and the event at 0.6 has not been called.
	engine.Step(30);
	EXPECT_FLOAT_EQ(x(), 5);
	EXPECT_TRUE(listener.said.empty());
	ball.transform().SetPosition({42, 0, 0});
	engine.Step(30);
	EXPECT_EQ(x(), 42);

	animator.SetEnabled(true);
	// Time goes on from 0.5 to 0.75, so x is 7.5 and the event at 0.6 is passed.
	engine.Step(0.25);
	EXPECT_FLOAT_EQ(x(), 7.5);
	EXPECT_EQ(listener.said, (Texts{"4"}));
}

TEST_F(ClipTest, ParametersSayWhatIsPlayed) {
	engine.Step(0.1);
	EXPECT_EQ(animator.playing(), "Walk"); // as the parameters are at first
	animator.SetInteger("state", 0);
	engine.Step(0.1);
	EXPECT_EQ(animator.playing(), "Stand");

	animator.Play("Once");
	engine.Step(0.1);
	animator.SetInteger("state", 1);
	engine.Step(0.1);
	EXPECT_EQ(animator.playing(), "Once"); // more important than walking
	animator.SetTrigger("hurt");
	engine.Step(0.1);
	EXPECT_EQ(animator.playing(), "Hurt");
	engine.Step(1);
	EXPECT_EQ(animator.playing(), "Walk"); // the trigger was used up

	animator.SetBool("dead", true);
	engine.Step(0);
	// Dead neither loops nor stays, but its condition still holds, so it rests on its last key, x
	// = -5.
	engine.Step(5);
	EXPECT_EQ(animator.playing(), "Dead");
	EXPECT_EQ(x(), -5);
	// A clip asked for by name comes before the condition of Dead, which is still true. The
	// trigger cannot displace it either, as Hurt is listed below Gone.
	animator.Play("Gone");
	engine.Step(1);
	animator.SetTrigger("hurt");
	engine.Step(1);
	EXPECT_EQ(animator.playing(), "Gone"); // stays until another is asked for
	// The second argument is the share of the clip at which it begins; 1 is its end, so it comes
	// to rest at once.
	animator.Play("Dead", 1);
	engine.Step(1);
	// Once it rests, others may move what it moved.
	ball.transform().SetPosition({8, 0, 0});
	engine.Step(1);
	EXPECT_EQ(x(), 8);
}

TEST_F(ClipTest, WritesOnlyWhatItKeysAndLayersPlayTogether) {
	ball.transform().SetPosition({0, 6, 0});
	animator.SetBool("glows", true);
	engine.Step(0.1);
	engine.Step(0.2);
	// Walk begins in the first step and has run 0.2 seconds after the second, where its key says
	// 2. Its clip has no key for y, so the 6 set by hand stays.
	EXPECT_EQ(ball.transform().position(), Vector3(2, 6, 0));
	EXPECT_EQ(ball.transform().scale().x, 2);
}

TEST_F(ClipTest, KeysTintFillAndSize) {
	const auto& rectangle = ball.Add<Rectangle>();
	const auto& image = ball.Add<Image>();
	animator.SetClips(ClipBook::Read(R"(<Clips><Clip name="Drain" seconds="1" straight="true">
		<Child name="Ball" tint="0 #FF0000, 1 #0000FF" fill="0 1, 1 0" width="0 0, 1 80" height="0 20"/>
		</Clip></Clips>)",
		"Test.clips"));
	// A quarter of the way, red is 0.75 * 255 = 191, or BF, and blue is 64, or 40. The width is 80
	// / 4 = 20, and the height has a single key and stays at 20.
	animator.Play("Drain", 0.25);
	engine.Step(0);
	EXPECT_EQ(image.tint().ToText(), "#BF0040");
	EXPECT_FLOAT_EQ(image.fillAmount(), 0.75f);
	EXPECT_EQ(rectangle.size(), (Vector2{20, 20}));
}

TEST_F(ClipTest, BeginsAtAnyShareAndKnowsItsClips) {
	animator.SetInteger("state", 5); // nothing of the kind
	animator.Play("Once", 1);
	engine.Step(0.1);
	EXPECT_EQ(x(), 10);
	// Beginning at the end calls the event that lies there, but not the ones that were skipped.
	EXPECT_EQ(listener.said, (Texts{"3"}));

	RecordingLog log;
	// Unknown names warn and leave the playing clip as it is.
	animator.Play("Somersault");
	animator.SetTrigger("tickled");
	EXPECT_EQ(log.Count(LogKind::Warning), 2);
	EXPECT_EQ(animator.playing(), "Once");

	object.SetActive(false);
	// Asked for while inactive, the clip waits: the half second does not count, and it begins at 0
	// once the object is active.
	animator.Play("Once");
	engine.Step(0.5);
	object.SetActive(true);
	engine.Step(0.1);
	EXPECT_EQ(x(), 0);
}

TEST(ClipBookTest, NamesTheLineOfAMistake) {
	const struct {
		const char* line;
		const char* complaint;
	} cases[] = {
		{R"(<Clip name="A" when="hungry" seconds="1"/>)", "no parameter hungry"},
		{R"(<Clip name="A"/>)", "needs its seconds"},
		{R"(<Clip name="A" seconds="1"> <Child name="B" colour="0 1"/> </Clip>)", "colour cannot be keyed"},
		{R"(<Clip name="A" seconds="1"> <Child name="B" x="0 left"/> </Clip>)", "x needs keys"},
		{R"(<Clip name="A" seconds="1"> <Event time="2" call="Go"/> </Clip>)", "does not last"},
	};
	for (const auto& each : cases) {
		try {
			ClipBook::Read("<Clips>\n" + std::string(each.line) + "</Clips>", "Test.clips");
			ADD_FAILURE() << each.line;
		} catch (const std::exception& error) {
			EXPECT_THAT(error.what(),
				testing::AllOf(testing::StartsWith("Test.clips:2: "), testing::HasSubstr(each.complaint)));
		}
	}
}

} // namespace
