/*
 * Checks text helpers on UTF-8 input: lengths in UTF-16 units, case by language, comparison,
 * trimming, splitting and joining.
 */
#include "velmora/base/text/Text.h"
#include "velmora/base/text/CombiningMarks.h"

#include <gtest/gtest.h>

TEST(Text, LengthsCountUtf16Units) {
	EXPECT_EQ(Utf16Length("aé€😀"), 5U);
	// The emoji takes two units, so a limit of 2 would split it; the whole character is dropped
	// instead.
	EXPECT_EQ(Utf16Prefix("a😀b", 2), "a");
	EXPECT_EQ(Utf16Prefix("a😀b", 3), "a😀");
	EXPECT_EQ(Utf16Prefix("abc", 9), "abc");
	EXPECT_EQ(LimitCombiningMarks("Z\u0301\u0302\u0303\u0304oe\u0308", 2), "Z\u0301\u0302oe\u0308");
	EXPECT_EQ(ToUtf8(ToUtf16("aé€😀")), "aé€😀");
	EXPECT_EQ(ToUtf16("\xFFz"), u"\uFFFDz");
	EXPECT_EQ(ToUtf8(U'😀'), "😀");
}

TEST(Text, CaseFollowsTheLanguage) {
	EXPECT_EQ(ToUpper("title", "en"), "TITLE");
	// Turkish pairs i with a dotted capital, so the language changes the result.
	EXPECT_EQ(ToUpper("title", "tr"), "TİTLE");
	EXPECT_EQ(ToLower("ILIK", "tr"), "ılık");
	EXPECT_EQ(ToTitleCase("ação da RAÇA", "pt-BR"), "Ação Da Raça");
	EXPECT_EQ(ToTitleCase("don't stop"), "Don't Stop");
	// Only the first letter changes, whereas title case also lowers the rest of a word, as in
	// "Raça".
	EXPECT_EQ(ToFirstUpper("élan of the McCoy"), "Élan of the McCoy");
}

TEST(Text, ComparesWithoutCase) {
	EXPECT_TRUE(EqualsIgnoreCase("Ação", "aÇÃO"));
	EXPECT_FALSE(EqualsIgnoreCase("a", "ab"));
	EXPECT_EQ(CompareIgnoreCase("apple", "Banana"), -1);
	EXPECT_EQ(CompareIgnoreCase("b", "A"), 1);
}

TEST(Text, IsTrimmedSplitAndJoined) {
	EXPECT_EQ(Trim("\t\u00A0 a b\u3000\n"), "a b");
	EXPECT_TRUE(IsBlank(" \r\n"));
	EXPECT_EQ(Split("a,,b,", ","), (std::vector<std::string>{"a", "", "b", ""}));
	// An empty text gives one empty piece, not an empty list.
	EXPECT_EQ(Split("", ","), std::vector<std::string>{""});
	EXPECT_EQ(Join({"", "a", "b"}, ", "), ", a, b");
	// Matches are taken from the left without overlap: the first two letters become b and the
	// third stays.
	EXPECT_EQ(Replace("aaa", "aa", "b"), "ba");
}
