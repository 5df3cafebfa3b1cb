#include "velmora/base/Guid.h"

#include "velmora/base/text/Numbers.h"

#include <gtest/gtest.h>

TEST(Guid, NewOnesAreRandomVersion4) {
	const std::string text = Guid::New().ToText();
	ASSERT_EQ(text.size(), 36U);
	EXPECT_EQ(text[14], '4');
	EXPECT_TRUE(std::string_view("89ab").contains(text[19])) << text;
	EXPECT_EQ(Parse<Guid>(text).ToText(), text);
	EXPECT_NE(Guid::New(), Guid::New());
}

TEST(Guid, IsReadWithAndWithoutHyphens) {
	const Guid expected(0x0f8fad5bd9cb469f, 0xa16570867728950e);
	for (const char* text : {"0f8fad5b-d9cb-469f-a165-70867728950e", "{0F8FAD5B-D9CB-469F-A165-70867728950E}",
			 "0f8fad5bd9cb469fa16570867728950e"}) {
		EXPECT_EQ(Parse<Guid>(text), expected) << text;
	}
	Guid untouched;
	for (const char* text : {"", "{}", "{", "0f8fad5b-d9cb-469f-a165-70867728950", "0f8fad5bd9cb469f-a16570867728950e",
			 "0f8fad5bd9cb469fa16570867728950x", "-f8fad5bd9cb469fa16570867728950e"}) {
		EXPECT_FALSE(TryParse(text, untouched)) << text;
	}
}
