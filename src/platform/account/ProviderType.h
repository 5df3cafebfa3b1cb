#pragma once

#include "base/Enum.h"

#include <optional>
#include <string>
#include <string_view>

namespace Velmora {

// The services with which a player can sign in.
ENUM(ProviderType, GameCenter, GooglePlayGames, Facebook, SignInWithApple, DeviceId, SignInWithGoogle, Dummy = 99,
	Test = 100);

// The names that the authentication service knows.
namespace ProviderTypes {
std::string ToCanonicalString(ProviderType providerType);
// Takes the service's names, the enumeration's own and numbers.
std::optional<ProviderType> From(std::string_view text);
inline std::vector<ProviderType> All() { return ValuesOf<ProviderType>(); }
} // namespace ProviderTypes

} // namespace Velmora
