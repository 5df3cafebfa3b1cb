#include "velmora/platform/account/AuthenticationRoutes.h"

#include "velmora/engine/Log.h"
#include "velmora/engine/net/Origin.h"
#include "velmora/platform/core/PlatformSettings.h"
#include "velmora/platform/core/networking/PercentEncoding.h"

namespace velmora::AuthenticationRoutes {

namespace {

struct Settings {
	std::string address;
	void List(Members& m) { m("Address", address); }
};

std::string Address() { return PlatformSettings::Current().Section<Settings>("Authentication").address; }

// All requests and responses of this service carry access tokens. An unencrypted (http) address is therefore treated as
// if none were set.
std::string Route(const std::string& path) {
	const std::string address = Address();
	if (address.empty() || Origin(address).isSecure()) return address + path;
	Log::Error("The address of the authentication service must begin with https://");
	return path;
}

} // namespace

bool HasAddress() { return !Address().empty(); }

std::string CreateAccount() { return Route("/accounts"); }
std::string AuthenticateAccount() { return Route("/accounts:authenticate"); }
std::string FetchAccount(const std::string& accountId) { return Route("/accounts/" + PercentEncoded(accountId)); }
std::string ProvidersOf(const std::string& accountId) { return FetchAccount(accountId) + "/providers"; }
std::string AccountsOf(const std::string& providerName) { return Route("/providers/" + providerName + "/accounts"); }
std::string ExchangeToken() { return Route("/exchange"); }

} // namespace velmora::AuthenticationRoutes
