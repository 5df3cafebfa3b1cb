#pragma once

#include <string>
#include <string_view>

namespace Velmora {

// Account tokens are stored in this form only: enciphered and signed under the device's own secret, so that a copied
// file gives nobody the account. An empty token stays empty.
std::string ProtectToken(std::string_view token);

// Also takes the plain tokens of older files. A token that another device wrote, or somebody changed, gives an empty
// text.
std::string ReadProtectedToken(std::string_view stored);

} // namespace Velmora
