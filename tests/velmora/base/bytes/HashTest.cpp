#include "velmora/base/bytes/Hash.h"

#include "velmora/base/Exception.h"

#include <gtest/gtest.h>

TEST(Hash, TextsGiveTheKnownValues) {
	EXPECT_EQ(TextHash(""), 371857150);
	EXPECT_EQ(TextHash("abc"), 1099313834);
	EXPECT_EQ(TextHash("SoftCurrency"), -991291731);
	EXPECT_EQ(TextHash(std::string_view("abc\0d", 5)), 1099313834);
	EXPECT_EQ(NameHash(""), 2166136261U);
	EXPECT_EQ(NameHash("a"), 0xE40C292CU);
	// One unit for é, two for the face: not the bytes of UTF-8.
	EXPECT_EQ(NameHash("é"), (2166136261U ^ 0xE9U) * 16777619U);
	EXPECT_EQ(NameHash("😀"), (((2166136261U ^ 0xD83DU) * 16777619U) ^ 0xDE00U) * 16777619U);
}

TEST(Hash, DigestsMatchPublishedVectors) {
	EXPECT_EQ(Sha256Hex("abc"), "BA7816BF8F01CFEA414140DE5DAE2223B00361A396177A9CB410FF61F20015AD");
	EXPECT_EQ(HmacSha256Base64("Jefe", "what do ya want for nothing?"), "W9zBRr9gdU5qBCQmCJV1x1oAPwidJzmDnexYuWTsOEM=");
}

TEST(Hash, Base64AndHexKeepEveryByte) {
	std::string bytes;
	for (int value = 0; value < 256; ++value) {
		EXPECT_EQ(FromBase64(ToBase64(bytes)), bytes);
		EXPECT_EQ(FromHex(ToHex(bytes)), bytes);
		bytes += static_cast<char>(value);
	}
	EXPECT_EQ(ToBase64("abcd"), "YWJjZA==");
	EXPECT_EQ(FromBase64(" YWJj\r\nZA== "), "abcd");
	for (const char* text : {"YWJjZA", "YWJjZA=", "YWJj====", "YW=j", "YWJ-", "YWJj----", "é==="}) {
		EXPECT_THROW(FromBase64(text), FormatException) << text;
	}
	EXPECT_EQ(FromHex("aF0a"), "\xAF\x0A");
	EXPECT_THROW(FromHex("abc"), FormatException);
	EXPECT_THROW(FromHex("0g"), FormatException);
}
