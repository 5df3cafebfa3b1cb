#pragma once

#include <string>
#include <string_view>

namespace velmora {

// Encrypts and signs an access token with a secret of this device, so that a copied file is worthless elsewhere. Tokens
// are stored in this form only. An empty token stays empty.
std::string ProtectToken(std::string_view token);

// Decrypts a stored token. Plain tokens from older versions are returned as they are; a token that was changed or comes
// from another device gives an empty text.
std::string ReadProtectedToken(std::string_view stored);

} // namespace velmora
