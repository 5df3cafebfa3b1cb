/*
 * Builds the service's addresses by appending a path to the configured base address, which is
 * looked up in the current settings on each call.
 */
#include "platform/account/AuthenticationRoutes.h"

#include "platform/core/PlatformSettings.h"
#include "platform/core/networking/PercentEncoding.h"

namespace Velmora::AuthenticationRoutes {

namespace {

struct Settings {
	std::string address;
	void List(Members& m) { m("Address", address); }
};

std::string Route(const std::string& path) {
	// Joined without a separator: the paths bring their own leading slash.
	return PlatformSettings::Current().Section<Settings>("Authentication").address + path;
}

} // namespace

std::string CreateAccount() { return Route("/accounts"); }
std::string AuthenticateAccount() { return Route("/accounts:authenticate"); }
// Encoded so that a slash in the id cannot split the path.
std::string FetchAccount(const std::string& accountId) { return Route("/accounts/" + PercentEncoded(accountId)); }
// The id is already encoded by FetchAccount; encoding it again would turn % into %25.
std::string ProvidersOf(const std::string& accountId) { return FetchAccount(accountId) + "/providers"; }
std::string AccountsOf(const std::string& providerName) { return Route("/providers/" + providerName + "/accounts"); }
std::string ExchangeToken() { return Route("/exchange"); }

} // namespace Velmora::AuthenticationRoutes
