/*
 * Reads colours leniently from JSON, where bad text falls back to a value, and strictly from
 * templates, where it is refused.
 */
#include "velmora/engine/math/Color.h"
#include "kit/RecordingLog.h"
#include "velmora/base/records/Record.h"

#include <gtest/gtest.h>

TEST(Color, IsReadFromTextsAndObjects) {
	const RecordingLog log;
	const Color red{1, 0, 0};
	// Absent channels stay 1, but one of the wrong kind becomes 0: {"r": "1"} gives {0, 1, 1}.
	const std::pair<const char*, Color> cases[] = {
		{R"("FF0000")", red},
		{R"("#ff0000")", red},
		{R"("#F00")", red},
		{R"("FF000080")", red.WithAlpha(128 / 255.0f)},
		{R"("1, 0.5, 0")", {1, 0.5f, 0}},
		{R"("1, half, 0")", {1, 0, 0}},
		{R"("1,0")", Color::White},
		{R"("")", Color::White},
		{R"({"R": 0, "g": 0.5})", {0, 0.5f, 1}},
		{R"({"r": "1"})", {0, 1, 1}},
		{"null", Color::White},
	};
	for (const auto& [json, color] : cases) {
		EXPECT_EQ(FromJson<Color>(json), color) << json;
	}
	// Of all the cases just the unreadable channel warns; too few channels give white silently.
	EXPECT_EQ(log.Count(LogKind::Warning), 1);
	EXPECT_TRUE(log.Has(LogKind::Warning, "half"));
	EXPECT_EQ(ToJson(Color{1, 0.5f, 0}), R"({"r":1.0,"g":0.5,"b":0.0,"a":1.0})");
}

TEST(Color, TemplatesAreStrict) {
	Color color;
	EXPECT_FALSE(TryParse("red", color));
	EXPECT_FALSE(TryParse("#12345", color));
	EXPECT_TRUE(TryParse("#12345678", color));
	EXPECT_EQ(color.ToText(), "#12345678");
}
