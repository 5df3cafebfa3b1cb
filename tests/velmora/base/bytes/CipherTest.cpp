#include "velmora/base/bytes/Cipher.h"

#include "velmora/base/bytes/Hash.h"

#include <gtest/gtest.h>

static const std::string key(32, 'k');
static const std::string iv(16, 'v');

// A published vector for AES-256 in CBC mode.
TEST(Cipher, MatchesThePublishedVector) {
	const Cipher cipher(FromHex("603DEB1015CA71BE2B73AEF0857D77811F352C073B6108D72D9810A30914DFF4"),
		FromHex("000102030405060708090A0B0C0D0E0F"), CipherPadding::Zeros);
	EXPECT_EQ(ToHex(cipher.Encrypt(FromHex("6BC1BEE22E409F96E93D7E117393172A"))), "F58C4C04D6E5F1BA779EABFB5F7BFBD6");
}

TEST(Cipher, PadsAsItsUseAsks) {
	for (const std::size_t length : {0, 1, 15, 16, 17, 32}) {
		const std::string text(length, 'x');
		const Cipher zeros(key, iv, CipherPadding::Zeros);
		EXPECT_EQ(zeros.Encrypt(text).size(), (length + 15) / 16 * 16);
		EXPECT_EQ(zeros.Decrypt(zeros.Encrypt(text)), text);

		const std::string bytes = text + std::string(2, '\0');
		const Cipher marked(key, iv, CipherPadding::Pkcs7);
		EXPECT_EQ(marked.Decrypt(marked.Encrypt(bytes)), bytes);
	}
}

TEST(Cipher, ReportsWhatItCannotRead) {
	const Cipher zeros(key, iv, CipherPadding::Zeros);
	const Cipher marked(key, iv, CipherPadding::Pkcs7);
	EXPECT_THROW(zeros.Decrypt("17 bytes are odd."), CipherException);
	EXPECT_THROW(marked.Decrypt(""), CipherException);
	EXPECT_THROW(marked.Decrypt(zeros.Encrypt("a whole block ..")), CipherException);
	EXPECT_THROW(Cipher("short", iv, CipherPadding::Zeros), ArgumentException);
}
