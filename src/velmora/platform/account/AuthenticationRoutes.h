#pragma once

#include <string>

namespace velmora {

// The endpoints of the authentication service. The base URL comes from PlatformSettings and is the same in every
// environment.
namespace AuthenticationRoutes {
// When false, every sign-in fails at once.
bool HasAddress();
std::string CreateAccount();
std::string AuthenticateAccount();
std::string FetchAccount(const std::string& accountId);
std::string ProvidersOf(const std::string& accountId);
std::string AccountsOf(const std::string& providerName);
std::string ExchangeToken();
} // namespace AuthenticationRoutes

} // namespace velmora
