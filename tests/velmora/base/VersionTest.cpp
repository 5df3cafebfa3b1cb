#include "velmora/base/Version.h"

#include "velmora/base/text/Numbers.h"

#include <gtest/gtest.h>

TEST(Version, AMissingNumberRanksBelowZero) {
	const char* ascending[] = {"0.25", "0.25.0", "0.25.0.0", "0.25.1", "0.100", "1.2", "1.2.0"};
	for (std::size_t place = 1; place < std::size(ascending); ++place) {
		EXPECT_LT(Parse<Version>(ascending[place - 1]), Parse<Version>(ascending[place])) << ascending[place];
		EXPECT_EQ(Parse<Version>(ascending[place]).ToText(), ascending[place]);
	}
}

TEST(Version, HasTwoToFourNumbers) {
	Version untouched;
	for (const char* text : {"", "1", "1.", "1.2.", "1.2.3.4.5", "1.-2", "1.2b", "1.99999999999"}) {
		EXPECT_FALSE(TryParse(text, untouched)) << text;
	}
}
