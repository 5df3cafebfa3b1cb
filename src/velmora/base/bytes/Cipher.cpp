#include "velmora/base/bytes/Cipher.h"

#include <memory>
#include <openssl/evp.h>

namespace velmora {

static constexpr std::size_t BlockSize = 16;

Cipher::Cipher(std::string key, std::string iv, CipherPadding padding)
	: key(std::move(key)), iv(std::move(iv)), padding(padding) {
	if (this->key.size() != 32 || this->iv.size() != BlockSize) {
		throw ArgumentException("the cipher needs a key of 32 bytes and an IV of 16");
	}
}

std::string Cipher::Encrypt(std::string_view bytes) const {
	if (padding == CipherPadding::Pkcs7) return Run(true, bytes);
	std::string padded(bytes);
	padded.resize((bytes.size() + BlockSize - 1) / BlockSize * BlockSize);
	return Run(true, padded);
}

std::string Cipher::Decrypt(std::string_view bytes) const {
	std::string plain = Run(false, bytes);
	if (padding == CipherPadding::Zeros) plain.resize(plain.find_last_not_of('\0') + 1);
	return plain;
}

std::string Cipher::Run(bool encrypt, std::string_view bytes) const {
	const auto data = [](auto& text) { return reinterpret_cast<const unsigned char*>(text.data()); };
	const std::unique_ptr<EVP_CIPHER_CTX, void (*)(EVP_CIPHER_CTX*)> context(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
	std::string result(bytes.size() + BlockSize, '\0');
	auto* out = reinterpret_cast<unsigned char*>(result.data());
	int length = 0;
	int rest = 0;
	const bool succeeded = bytes.size() < INT32_MAX - BlockSize &&
		EVP_CipherInit_ex(context.get(), EVP_aes_256_cbc(), nullptr, data(key), data(iv), encrypt) &&
		EVP_CIPHER_CTX_set_padding(context.get(), padding == CipherPadding::Pkcs7) &&
		EVP_CipherUpdate(context.get(), out, &length, data(bytes), static_cast<int>(bytes.size())) &&
		EVP_CipherFinal_ex(context.get(), out + length, &rest);
	if (!succeeded) {
		throw CipherException(
			encrypt ? "the bytes cannot be encrypted" : "the bytes are damaged or belong to another key");
	}
	result.resize(static_cast<std::size_t>(length + rest));
	return result;
}

} // namespace velmora
