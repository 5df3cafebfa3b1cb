#pragma once

#include "base/Exception.h"

#include <string>
#include <string_view>

EXCEPTION(CipherException, Exception);

// Zeros fills the last block with zero bytes and adds none when it is full already; reading strips all trailing zeros,
// so it is for text only. Pkcs7 keeps any bytes.
enum class CipherPadding : unsigned char { Zeros, Pkcs7 };

// AES-256 in CBC mode under one key. Bytes travel in std::string. What cannot be enciphered or read throws
// CipherException: a damaged body is never taken for an empty one.
class Cipher {
public:
	// The key has 32 bytes, the start vector 16.
	Cipher(std::string key, std::string iv, CipherPadding padding);

	std::string Encrypt(std::string_view bytes) const;
	std::string Decrypt(std::string_view bytes) const;

private:
	std::string Run(bool encrypt, std::string_view bytes) const;

	std::string key;
	std::string iv;
	CipherPadding padding;
};
