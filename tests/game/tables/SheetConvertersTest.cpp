/*
 * Checks the converters that turn text cells of a sheet into typed fields, and back again. Sheet
 * ties each field to one converter, and Read builds it from JSON. Bad numbers become zero with a
 * warning in the log, whereas a malformed rarity list throws. The way back is checked as exact
 * text.
 */
#include "game/tables/SheetConverters.h"
#include "kit/GameLog.h"
#include "velmora/base/records/Record.h"

#include <gtest/gtest.h>

namespace {

struct Sheet {
	bool enabled = false;
	// Starts at 7 so that a cell that cannot be parsed, which gives 0, differs from one that was
	// not read.
	std::int32_t whole = 7;
	float fraction = 0;
	Array<std::int32_t> rarities;
	Array<std::int32_t> wholes;
	Array<float> fractions;
	Array<std::string> texts;
	Array<std::uint32_t> multi;

	void List(Members& m) {
		m("Enabled", enabled).Through(Enabled)("Whole", whole).Through(StringToInt);
		m("Fraction", fraction).Through(StringToFloat)("Rarities", rarities).Through(StringToRarityInt);
		m("Wholes", wholes).Through(StringToIntArray)("Fractions", fractions).Through(StringToFloatArray);
		m("Texts", texts).Through(StringToStringArray)("Multi", multi).Through(MultiUintArray);
	}
};

Sheet Read(std::string_view json) { return FromJson<Sheet>(json); }

} // namespace

TEST(SheetConverters, ReadCells) {
	EXPECT_TRUE(Read(R"({"Enabled": "yEs"})").enabled);
	EXPECT_FALSE(Read(R"({"Enabled": "true"})").enabled);
	EXPECT_EQ(Read(R"({"Whole": "x"})").whole, 0);
	EXPECT_EQ(Read(R"({"Whole": 12})").whole, 12);
	EXPECT_EQ(Read(R"({"Rarities": "5|10|20"})").rarities, (Array<std::int32_t>{5, 10, 20}));
	// An empty part between bars is an error here, while an empty part in a list of whole numbers
	// only becomes 0.
	EXPECT_THROW(Read(R"({"Rarities": "5||20"})"), JsonException);
	EXPECT_EQ(Read(R"({"Wholes": "1, 2,3"})").wholes, (Array<std::int32_t>{1, 2, 3}));
	// An empty cell is an empty list, not a list with one zero.
	EXPECT_TRUE(Read(R"({"Wholes": ""})").wholes.empty());
	EXPECT_EQ(Read(R"({"Texts": "Fire,WATER"})").texts, (Array<std::string>{"fire", "water"}));
	// The same list as bracketed text, with commas, with a line break and as a real JSON array.
	for (const char* multi :
		{R"({"Multi": "[1, 2]"})", R"({"Multi": "1,2"})", R"({"Multi": "1\n2"})", R"({"Multi": [1, 2]})"}) {
		EXPECT_EQ(Read(multi).multi, (Array<std::uint32_t>{1, 2}));
	}
}

TEST(SheetConverters, NumbersFollowTheSheetsRules) {
	GameLog log;
	// In a single number commas are skipped wherever they stand, so "1,5" is 15, and a minus may
	// follow the digits.
	const std::pair<const char*, float> cases[] = {
		{"0.5", 0.5f}, {"1,5", 15}, {" -2 ", -2}, {"3-", -3}, {"1,234.5", 1234.5f}};
	for (const auto& [text, number] : cases) {
		EXPECT_EQ(Read(R"({"Fraction": ")" + std::string(text) + R"("})").fraction, number) << text;
	}
	EXPECT_TRUE(log.lines.empty());
	// In a list the comma separates instead. The empty part and 2.5 become 0 with a warning each,
	// but 2.0 passes as a whole number.
	EXPECT_EQ(Read(R"({"Wholes": "1,,2.0,2.5"})").wholes, (Array<std::int32_t>{1, 0, 2, 0}));
	EXPECT_EQ(Read(R"({"Fraction": "1e5"})").fraction, 0);
	EXPECT_EQ(log.lines,
		(std::vector<std::string>{"warning: Failed to parse  as Int, returning default value.",
			"warning: Failed to parse 2.5 as Int, returning default value.",
			"warning: Failed to parse 1e5 as Float, returning default value."}));
}

TEST(SheetConverters, WhatTheyWriteTheyRead) {
	Sheet sheet;
	sheet.enabled = true;
	sheet.fraction = 0.1f;
	sheet.rarities = {5, 10};
	sheet.fractions = {0.5f, 2};
	sheet.multi = {1, 2};
	const std::string json = ToJson(sheet);
	// Numbers are written as text cells, with 7 being the untouched default; only Multi goes out
	// as a JSON array.
	EXPECT_EQ(json,
		R"({"Enabled":"yes","Whole":"7","Fraction":"0.1","Rarities":"5|10","Wholes":"","Fractions":"0.5,2",)"
		R"("Texts":"","Multi":[1,2]})");
	EXPECT_EQ(Read(R"({"Fractions": "0.5,2"})").fractions, sheet.fractions);
}
