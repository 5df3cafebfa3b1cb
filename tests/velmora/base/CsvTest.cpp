#include "velmora/base/text/Csv.h"

#include "velmora/base/Exception.h"

#include <gtest/gtest.h>

TEST(Csv, ReadsCellsWithAndWithoutQuotes) {
	const std::pair<const char*, std::vector<CsvRow>> cases[] = {
		{"", {}},
		{"a,,b,\r\n\r\nc", {{"a", "", "b", ""}, {"c"}}},
		{"\"a,b\",\"two\nlines\"\n", {{"a,b", "two\nlines"}}},
		{R"("say ""hi""",<link="x">,"")", {{R"(say "hi")", R"(<link="x">)", ""}}},
	};
	for (const auto& [text, rows] : cases) EXPECT_EQ(ParseCsv(text), rows) << text;
	EXPECT_THROW(ParseCsv("a\n\"b,c"), FormatException);
}
