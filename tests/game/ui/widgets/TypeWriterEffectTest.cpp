/*
 * Checks that the text appears over time and that each of two runs completes once.
 */
#include "game/ui/widgets/TypeWriterEffect.h"

#include "velmora/engine/Engine.h"
#include "velmora/engine/assets/Assets.h"

#include <gtest/gtest.h>

TEST(TypeWriterEffect, ShowsTheTextLetterByLetter) {
	Catalogue::Open({"content/text"});
	Engine engine;
	Object& bubble = Object::Make("Bubble");
	Label& label = bubble.Add<Label>();
	TypeWriterEffect& effect = bubble.Add<TypeWriterEffect>();
	effect.textComponent = &label;
	effect.playOnStart = false;
	int completions = 0;
	const Token token = effect.onComplete().Bind([&completions] { ++completions; });

	effect.PlayWithText("Hello");
	// Two of the five letters show after one step, so the third step of 0.025 reaches the end.
	engine.Step(0.025);
	EXPECT_EQ(label.visibleCharacters(), 2);
	EXPECT_FALSE(effect.isDone());
	engine.Step(0.025);
	engine.Step(0.025);
	EXPECT_TRUE(effect.isDone());
	EXPECT_EQ(completions, 1);
	effect.PlayWithText("Hello again");
	effect.Finish();
	// A second after Finish() no further completion may arrive.
	engine.Step(1);
	EXPECT_EQ(completions, 2);
}
