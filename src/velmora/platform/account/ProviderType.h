#pragma once

#include "velmora/base/Enum.h"

#include <optional>
#include <string>
#include <string_view>

namespace velmora {

// The sign-in providers.
ENUM(ProviderType, GameCenter, GooglePlayGames, Facebook, SignInWithApple, DeviceId, SignInWithGoogle, Dummy = 99,
	Test = 100);

// The providers' names on the authentication service.
namespace ProviderTypes {
std::string ToCanonicalString(ProviderType providerType);
// Accepts the service's names, the enumerator names and numbers.
std::optional<ProviderType> From(std::string_view text);
inline std::vector<ProviderType> All() { return ValuesOf<ProviderType>(); }
} // namespace ProviderTypes

} // namespace velmora
