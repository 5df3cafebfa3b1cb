/*
 * Turns a token into a marker, a signature and a Base64 body, and back. The body is a random
 * vector followed by the encrypted token; the signature covers both and is checked before anything
 * is decrypted. Both directions derive their keys from the device's secret, so changing the
 * marker, the layout or the purpose texts breaks the reading of tokens already stored.
 */
#include "velmora/platform/core/identity/TokenProtection.h"

#include "velmora/base/bytes/Cipher.h"
#include "velmora/base/bytes/Hash.h"
#include "velmora/engine/Log.h"
#include "velmora/engine/phone/KeyStore.h"

#include <openssl/crypto.h>
#include <openssl/rand.h>

namespace velmora {

namespace {

constexpr std::string_view Marker = "protected:";
constexpr std::size_t VectorSize = 16;
constexpr std::size_t SignatureSize = 44; // 32 bytes as Base64

std::string KeyFor(std::string_view purpose) {
	// Hashing the secret together with the purpose gives encryption and signature separate keys of
	// 32 bytes.
	return FromHex(Sha256Hex(IKeyStore::Current().Secret() + std::string(purpose)));
}

std::string Sign(std::string_view bytes) { return HmacSha256Base64(KeyFor("signature"), bytes); }

std::string RandomVector() {
	std::string vector(VectorSize, '\0');
	if (RAND_bytes(reinterpret_cast<unsigned char*>(vector.data()), VectorSize) != 1)
		throw CipherException("The device gives no random bytes.");
	return vector;
}

} // namespace

std::string ProtectToken(std::string_view token) {
	if (token.empty()) return {};
	const std::string vector = RandomVector();
	const std::string body = vector + Cipher(KeyFor("token"), vector, CipherPadding::Pkcs7).Encrypt(token);
	return std::string(Marker) + Sign(body) + ToBase64(body);
}

std::string ReadProtectedToken(std::string_view stored) {
	if (!stored.starts_with(Marker)) return std::string(stored);
	stored.remove_prefix(Marker.size());
	std::string token;
	Log::Guard("reading the stored token", [&] {
		// CRYPTO_memcmp below reads 44 characters of the stored text, so anything shorter must be
		// refused first.
		if (stored.size() <= SignatureSize) throw CipherException("The stored token is cut short.");
		const std::string body = FromBase64(stored.substr(SignatureSize));
		const std::string signature = Sign(body);
		if (CRYPTO_memcmp(signature.data(), stored.data(), SignatureSize) != 0 || body.size() <= VectorSize)
			throw CipherException("The stored token is not of this device.");
		token = Cipher(KeyFor("token"), body.substr(0, VectorSize), CipherPadding::Pkcs7)
					.Decrypt(body.substr(VectorSize));
	});
	return token;
}

} // namespace velmora
