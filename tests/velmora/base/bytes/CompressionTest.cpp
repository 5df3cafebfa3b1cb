#include "velmora/base/bytes/Compression.h"

#include "velmora/base/bytes/Hash.h"

#include <gtest/gtest.h>

struct Form {
	const char* name;
	std::string (*compress)(std::string_view);
	std::string (*decompressUpTo)(std::string_view, std::size_t limit);

	std::string decompress(std::string_view bytes) const { return decompressUpTo(bytes, MaxUncompressedSize); }
};

class Compression : public testing::TestWithParam<Form> {};

TEST_P(Compression, GivesBackEveryByte) {
	std::string bytes;
	for (int count = 0; count < 100'000; ++count) {
		bytes += static_cast<char>(count * count >> 8);
	}
	for (const std::string& each : {std::string(), std::string("a"), bytes, std::string(1 << 20, 'z')}) {
		EXPECT_EQ(GetParam().decompress(GetParam().compress(each)), each);
	}
	EXPECT_LT(GetParam().compress(std::string(1 << 20, 'z')).size(), 2000U);
}

TEST_P(Compression, ReportsDamage) {
	const std::string packed = GetParam().compress("some text that is worth keeping");
	EXPECT_THROW(GetParam().decompress(""), CompressionException);
	EXPECT_THROW(GetParam().decompress(packed.substr(0, packed.size() - 3)), CompressionException);
	EXPECT_THROW(GetParam().decompress(packed + "x"), CompressionException);
	EXPECT_THROW(GetParam().decompress("plain text"), CompressionException);
}

INSTANTIATE_TEST_SUITE_P(Forms, Compression,
	testing::Values(Form{"Brotli", CompressBrotli, DecompressBrotli}, Form{"GZip", CompressGZip, DecompressGZip}),
	[](const auto& form) { return form.param.name; });

// "hello" as other programs write it.
TEST(CompressionForm, ReadsBodiesOfOtherWriters) {
	const std::string gzip = FromBase64("H4sIAAAAAAAAA8tIzcnJBwCGphA2BQAAAA==");
	EXPECT_EQ(DecompressGZip(gzip), "hello");
	const std::string brotli = "\x0B\x02\x80hello\x03";
	EXPECT_EQ(DecompressBrotli(brotli), "hello");
}
