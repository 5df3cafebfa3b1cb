#pragma once

#include <string>

namespace Velmora {

// The authentication service's addresses. It is the same service in every environment; its base address is a setting.
namespace AuthenticationRoutes {
// Without an address every sign-in fails at once.
bool HasAddress();
std::string CreateAccount();
std::string AuthenticateAccount();
std::string FetchAccount(const std::string& accountId);
std::string ProvidersOf(const std::string& accountId);
std::string AccountsOf(const std::string& providerName);
std::string ExchangeToken();
} // namespace AuthenticationRoutes

} // namespace Velmora
