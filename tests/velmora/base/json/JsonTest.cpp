/*
 * Parses JSON text into values, writes them back and compares the two, so reader and writer check
 * each other. Further cases pin down number texts, the wording and position of errors, the order
 * of members, and lookups of absent names. The last ones assign a value from inside itself and
 * write text that is not UTF-8.
 */
#include "velmora/base/json/Json.h"

#include <gtest/gtest.h>

TEST(Json, WritesBackWhatItRead) {
	const std::string text =
		R"({"b":[1,-2,18446744073709551615,0.5,1E+21],"a":{"":null,"x":true},"t":"a\"\\\n\u0001é"})";
	const JsonValue value = JsonValue::Parse(text);
	EXPECT_EQ(value.Write(), text);
	EXPECT_EQ(JsonValue::Parse(value.Write(JsonStyle::Indented)), value);
	EXPECT_EQ(value["b"].items()[2].AsUnsigned(), UINT64_MAX);
	// A leading byte order mark and loose white space are accepted, and empty objects and arrays
	// stay on one line even when indented.
	EXPECT_EQ(JsonValue::Parse("\xEF\xBB\xBF [{ }, [ ]]").Write(JsonStyle::Indented), "[\n  {},\n  []\n]");
}

// A float is written with the digits a float needs, so 33.33f does not show the longer tail it has
// as a double. Infinity has no JSON number and becomes a string.
TEST(Json, ShowsFloatingPointNumbersShortWithAFraction) {
	const std::pair<JsonValue, std::string> cases[] = {
		{0.0, "0.0"},
		{33.33f, "33.33"},
		{33.33, "33.33"},
		{0.1 + 0.2, "0.30000000000000004"},
		{-1e15, "-1000000000000000.0"},
		{1e300, "1E+300"},
		{1.0 / 0.0, "\"Infinity\""},
	};
	for (const auto& [value, text] : cases) {
		EXPECT_EQ(value.Write(), text);
	}
	EXPECT_EQ(JsonValue::Parse("0.30000000000000004").AsNumber(), 0.1 + 0.2);
	EXPECT_EQ(JsonValue::Parse("8.41e-21").AsNumber(), 8.41e-21);
}

TEST(Json, NamesThePlaceOfAnError) {
	// Columns count from 1, and an early end is reported one past the last character: "[1, 2" has
	// five, so column 6. Of 600 brackets, the 513th is the first one refused.
	const std::pair<std::string, std::string> cases[] = {
		{"{\n  \"a\": }", "line 2: column 8: unexpected }"},
		{"[1, 2", "line 1: column 6: the text ends too early"},
		{"", "line 1: column 1: the text ends too early"},
		{"[1] 2", "line 1: column 5: the text goes on after its end"},
		{std::string(600, '['), "line 1: column 513: brackets are nested more than 512 deep"},
	};
	for (const auto& [text, message] : cases) {
		try {
			JsonValue::Parse(text);
			ADD_FAILURE() << text;
		} catch (const JsonException& error) {
			EXPECT_EQ(error.message(), message);
		}
	}
	EXPECT_THROW(JsonValue::Parse("18446744073709551616"), JsonException);
	EXPECT_EQ(JsonValue::Parse(std::string(500, '[') + std::string(500, ']')).size(), 1u);
}

TEST(Json, KeepsTheOrderOfMembersAndTheLastOfEqualNames) {
	JsonValue value = JsonValue::Parse(R"({"a":1,"b":2,"a":3})");
	// The repeated name keeps its first place but takes the last value.
	EXPECT_EQ(value.Write(), R"({"a":3,"b":2})");
	value["c"]["d"] = "new";
	value["a"] = 0;
	EXPECT_TRUE(value.Remove("b"));
	EXPECT_EQ(value.Write(), R"({"a":0,"c":{"d":"new"}})");

	std::string many = "{";
	// Names run from 0 to 199 and then 0 to 99 come again, so "99" is set by i = 99 and again by i
	// = 299, without moving behind "199".
	for (int i = 0; i < 300; ++i) {
		many += (i ? ",\"" : "\"") + std::to_string(i % 200) + "\":" + std::to_string(i);
	}
	const JsonValue large = JsonValue::Parse(many + "}");
	EXPECT_EQ(large.size(), 200u);
	EXPECT_EQ(large["99"].AsInteger(), 299);
	EXPECT_EQ(large.members().back().name, "199");
}

TEST(Json, TellsAbsentFromNull) {
	const JsonValue value = JsonValue::Parse(R"({"Known":null})");
	EXPECT_TRUE(value.Find("Known") && value.Find("Known")->IsNull());
	EXPECT_EQ(value.Find("known"), nullptr);
	EXPECT_NE(value.FindIgnoringCase("known"), nullptr);
	// Reading through absent names gives null at each step, so only Find can tell absent from
	// null.
	EXPECT_TRUE(value["none"]["deeper"].IsNull());
}

TEST(Json, MayBeReplacedByAPartOfItself) {
	JsonValue value = JsonValue::Parse(R"({"a":{"b":["deep, and longer than a short text"]}})");
	// The source lies inside the value being overwritten, so it has to be taken out before the old
	// content is destroyed.
	value = std::move(value["a"]["b"]);
	value = value.items()[0];
	EXPECT_EQ(value.AsText(), "deep, and longer than a short text");
}

TEST(Json, MendsTextThatIsNotUtf8) { EXPECT_EQ(JsonValue::Parse(JsonValue("a\xFF").Write()).AsText(), "a\uFFFD"); }
