/*
 * Checks how text with tags turns into styled letters, how these become glyphs in lines, and how a
 * label measures, wraps and finds links. Some tests call the reading and breaking functions or a
 * TextBlock directly, others go through a Label on an Object. Fonts and styles come from a
 * catalogue opened once for the suite. Both helpers set the letter size to 40, from which many
 * expected numbers follow.
 */
#include "velmora/engine/Engine.h"
#include "velmora/engine/assets/Assets.h"
#include "velmora/engine/tasks/MainThread.h"
#include "velmora/engine/tasks/WorkerPool.h"
#include "velmora/engine/text/GlyphAtlas.h"
#include "velmora/engine/text/Label.h"
#include "velmora/engine/text/LineBreaks.h"
#include "velmora/engine/text/TextBlock.h"
#include "velmora/engine/ui/Rectangle.h"

#include <gtest/gtest.h>

#include <ctime>

namespace {

// Texts are measured with the game's own fonts and styles, and without a window.
class TextTest : public testing::Test {
protected:
	static void SetUpTestSuite() { Catalogue::Open({"content/text"}); }

	static TextBlock Read(std::string_view text, bool rightToLeft = false) {
		TextBlock block;
		block.Read(text, {.font = "text", .icons = "buttons", .size = 40, .hasTags = true, .rightToLeft = rightToLeft});
		return block;
	}
	// The letters of a text with something else than the label's own colour.
	static std::string Colored(const TextBlock& block) {
		std::string letters;
		for (const TextCharacter& character : block.text().characters)
			if (block.text().styles[character.style].color) letters += static_cast<char>(character.code);
		return letters;
	}
	Label& Add(std::string_view text, Vector2 size = {1000, 200}) {
		Object& object = Object::Make("Label");
		object.Add<Rectangle>().SetSize(size);
		auto& label = object.Add<Label>();
		label.SetSize(40);
		label.SetText(text);
		return label;
	}

	Engine engine;
};

TEST_F(TextTest, TagsAreNotLetters) {
	// A tag that is not understood stays in the text letter by letter: the rotate case counts 2 +
	// 10 + 1 + 9 + 4 = 26. A sprite counts as one character, and so does a letter of two bytes.
	const struct {
		const char* text;
		int characters;
		const char* colored;
	} cases[] = {
		{"plain text", 10, ""},
		{"a<color=#FF0000>bc", 3, "bc"},                                 // never closed
		{"a<color=\"#FF0000FF\">b</color>c", 3, "b"},                    // quoted
		{"<color=#FF0000>a<color=#00FF00>b</color>c</color>d", 4, "abc"}, // the last one ends first
		{"<color=#F00><b>a</color>b</b>c", 3, "a"},                      // ends in the wrong order
		{"5 <sprite=1>!", 4, ""},
		{"a <rotate=5>b</rotate> < c", 26, ""},                          // unknown ones show
		{"<color=blue>x", 13, ""},            // so do unreadable ones
		{"<style=\"Unheard, fire\">x</style>y", 2, "x"},                  // the first known one, whatever its case
		{"<style=unheard>x</style>y", 2, ""},
		{"x</color></b>y", 2, ""},
		{"<", 1, ""},
		{"a\xC3\xA7\xC3\xA3o", 4, ""},
	};
	for (const auto& each : cases) {
		const TextBlock block = Read(each.text);
		EXPECT_EQ(block.text().characters.size(), static_cast<std::size_t>(each.characters)) << each.text;
		EXPECT_EQ(Colored(block), each.colored) << each.text;
	}
	auto& name = Add("<b>Robin");
	EXPECT_EQ(name.characterCount(), 5);
	// Read as plain letters, the three signs of the opening tag count too: 3 + 5 = 8.
	name.SetHasTags(false);
	EXPECT_EQ(name.characterCount(), 8);
}

TEST_F(TextTest, ATextOfNothingButTagsTakesLinearTime) {
	constexpr std::size_t length = 2'000'000;
	StyledText result;
	result.characters.resize(length); // so that no reading pays for the memory
	// Processor time leaves out the waiting for other programs, and plain reading of the same text
	// serves as the measure of the machine's speed.
	const auto processorTime = [&](auto read, std::string_view text) {
		const std::clock_t start = std::clock();
		read(text, result);
		return std::clock() - start;
	};
	// The second piece ends a tag that was never opened, the third leaves two tags open in each
	// round, about 300,000 in the end. A reader that walks through all open tags for each closing
	// one would take quadratic time here.
	for (const std::string_view piece : {"<", "<b></i>", "<i><b><b></i>"}) {
		std::string text;
		while (text.size() < length) text += piece;
		const std::clock_t plain = processorTime(&ReadPlain, text);
		EXPECT_LT(processorTime(&ReadTags, text), 200 * plain) << piece;
	}
}

TEST_F(TextTest, SizesOfInnerTagsMultiplyUnlessTheyAreAbsolute) {
	// From 40, half is 20 and half of that is 10; the bare 30 then replaces the product.
	TextBlock block = Read("a<size=50%>b<size=50%>c<size=30>d");
	const float sizes[] = {40, 20, 10, 30};
	for (int i = 0; i < 4; ++i) EXPECT_FLOAT_EQ(block.glyphs()[i].size, sizes[i]) << i;
}

TEST_F(TextTest, ALabelThatGetsWhatItWishesKeepsItsLines) {
	auto& label = Add("Claim 1,480 gems now\nand come back tomorrow");
	const float width = label.PreferredWidth();
	const float line = label.PreferredHeight(width) / 2;
	EXPECT_FLOAT_EQ(line, 40 * TextBlock::LineHeight);
	// Five units less than the wished width force the longer line to break once, which makes three
	// lines. The wished width itself must not do so, although it leaves no slack.
	EXPECT_FLOAT_EQ(label.PreferredHeight(width - 5), 3 * line);
	// The first line has 17 letters and signs and the second 19, which makes 36; the six blanks
	// take no line of their own.
	EXPECT_FLOAT_EQ(label.PreferredHeight(1), line * 36) << "a letter in each line, the blanks hang over";
	label.SetWraps(false);
	EXPECT_FLOAT_EQ(label.PreferredHeight(width - 5), 2 * line);
	label.SetText("");
	EXPECT_EQ(label.PreferredWidth(), 0);
	EXPECT_FLOAT_EQ(label.PreferredHeight(100), line);
}

TEST_F(TextTest, LinesBreakByTheRulesOfTheLanguage) {
	StyledText text;
	std::vector<std::uint8_t> breaks;
	const auto find = [&](const char* written) {
		ReadPlain(written, text);
		FindLineBreaks(text.characters, breaks);
		std::string places;
		// A mark stands at the character that may begin a line. In the first text these are the
		// second o and the 3, but not the 5 after its comma.
		for (const std::uint8_t place : breaks) places += place ? '|' : '.';
		return places;
	};
	EXPECT_EQ(find("go on, 3,5!"), "...|...|...");
	EXPECT_EQ(find("\xE6\x88\xA6\xE3\x81\x86\xEF\xBC\x81\xE5\x8B\x9D"), ".|.|")
		<< "an exclamation mark must not begin a line";
	EXPECT_EQ(find("\xF0\x9F\x90\xBE a"), "..|") << "characters beyond 16 bits count once";
}

TEST_F(TextTest, LongTextsShrinkAndThenWrap) {
	TextBlock block = Read("Evolve now and claim");
	const float width = block.fullWidth();
	EXPECT_FLOAT_EQ(block.ScaleFor(width, 50, true, 0.5f), 1);
	EXPECT_NEAR(block.ScaleFor(width * 0.8f, 50, true, 0.5f), 0.8f, 0.01f) << "one line fits";
	// Shrinking to one line would need 0.6. Two lines are 96 high at full size, so a height of 80
	// allows about 0.83, and the larger scale wins.
	EXPECT_NEAR(block.ScaleFor(width * 0.6f, 80, true, 0.5f), 80 / 96.0f, 0.01f) << "two lines fit";
	EXPECT_NEAR(block.ScaleFor(width * 0.1f, 50, true, 0.5f), 0.5f, 0.01f);
	EXPECT_NEAR(block.ScaleFor(width * 0.7f, 500, false, 0.5f), 0.7f, 0.01f) << "may not wrap";
}

TEST_F(TextTest, ReversedTextsAreLaidFromTheRight) {
	// "Level 12" in Arabic as it arrives: joined letters and digits, the last one first in the line.
	const char* arabic = "\xEF\xBB\xAF\xEF\xBB\xAE\xEF\xBA\x98\xEF\xBA\xB4\xEF\xBB\xA3 21";
	TextBlock block = Read(arabic, true);
	block.Lay(500, true, 1, 1);
	const auto& glyphs = block.glyphs();
	ASSERT_EQ(glyphs.size(), 8u);
	// An advance counts in units of the letter size, so times 40 it leads to the right edge of the
	// first glyph.
	EXPECT_NEAR(glyphs[0].left + glyphs[0].advance * 40, 500, 0.1f);
	for (std::size_t i = 1; i < glyphs.size(); ++i) {
		EXPECT_LT(glyphs[i].left, glyphs[i - 1].left) << i;
		EXPECT_TRUE(glyphs[i].face) << "a font has the joined form " << i;
	}
	block = Read("Level 12");
	block.Lay(500, true, 1, 0);
	EXPECT_LT(block.glyphs()[0].left, block.glyphs()[7].left);
	EXPECT_EQ(block.glyphs()[0].left, 0);
}

TEST_F(TextTest, LinksAreFoundOnEveryLineThatTheyCover) {
	auto& label = Add("tap <link=sd:Caster>this long link</link> or not", {150, 400});
	label.SetPlacement(TextPlacement::UpperLeft);
	label.object().transform().SetWorldPosition({500, 500});
	// The label is 150 by 400 around (500, 500), so its upper left corner lies at (425, 700). Here
	// x runs right and y down from that corner; with lines about 48 high, 20, 70 and 118 fall on
	// the first, second and third.
	const auto at = [&](float x, float y) { return label.LinkAt({425 + x, 700 - y}); };
	ASSERT_EQ(label.lineCount(), 3);
	EXPECT_EQ(at(5, 20), "");
	EXPECT_EQ(at(100, 20), "sd:Caster");
	EXPECT_EQ(at(5, 70), "sd:Caster");
	EXPECT_EQ(at(5, 118), "");
	EXPECT_EQ(at(-20, 70), "");
}

TEST_F(TextTest, LaterChangesAreMeasuredAnew) {
	auto& label = Add("short");
	const float before = label.PreferredWidth();
	label.SetSize(80);
	EXPECT_NEAR(label.PreferredWidth(), 2 * before, 1.5f);
	label.SetText("somewhat longer");
	EXPECT_GT(label.PreferredWidth(), 3 * before);
	Object& copy = label.object().Copy();
	EXPECT_EQ(copy.Find<Label>()->PreferredWidth(), label.PreferredWidth());
}

TEST_F(TextTest, AGlyphIsTheSameWhetherAWorkerOrItsFirstUseRasterizesIt) {
	constexpr const char* file = "/usr/share/fonts/opentype/dosis/Dosis-Bold.otf";
	TextBlock block = Read("g");
	const std::uint32_t number = block.glyphs()[0].number;
	// Two faces of one file share no glyphs. The atlas keeps them for the life of the process.
	static const FontFace prepared(file);
	static const FontFace other(file);
	GlyphAtlas::Prepare(prepared, {{number, 0, 0, 0, 0}});
	WorkerPool::WaitUntilIdle(20);
	// Runs what the worker has posted for the main thread, so that the prepared glyph is packed
	// before the other face asks for its own. The comparison of the left edges rests on this
	// order.
	MainThread::RunPosted();

	const Glyph& expected = GlyphAtlas::Get(other, number);
	const Glyph& glyph = GlyphAtlas::Get(prepared, number);
	EXPECT_LT(glyph.left, expected.left) << "it was packed first";
	// Two empty glyphs would agree as well, so the width is checked on its own.
	EXPECT_GT(glyph.fieldWidth, 0);
	EXPECT_EQ(glyph.fieldWidth, expected.fieldWidth);
	EXPECT_EQ(glyph.x, expected.x);
	EXPECT_EQ(glyph.y, expected.y);
}

} // namespace
