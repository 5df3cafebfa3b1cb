#pragma once

#include "velmora/base/Exception.h"

#include <string>
#include <string_view>

namespace velmora {

EXCEPTION(CipherException, Exception);

// Zeros pads the last block with zero bytes, and adds none when it is full; decrypting strips all trailing zeros, so it
// suits text only. Pkcs7 is safe for binary data.
enum class CipherPadding : unsigned char { Zeros, Pkcs7 };

// AES-256 in CBC mode with a fixed key. Binary data is passed in std::string. A failure to encrypt or decrypt throws
// CipherException, so that corrupt data is never mistaken for empty data.
class Cipher {
public:
	// The key has 32 bytes, the initialization vector (IV) 16.
	Cipher(std::string key, std::string iv, CipherPadding padding);

	std::string Encrypt(std::string_view bytes) const;
	std::string Decrypt(std::string_view bytes) const;

private:
	std::string Run(bool encrypt, std::string_view bytes) const;

	std::string key;
	std::string iv;
	CipherPadding padding;
};

} // namespace velmora
