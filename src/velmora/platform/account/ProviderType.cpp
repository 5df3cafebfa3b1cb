/*
 * Converts between providers and the authentication service's names for them, with one table read
 * in both directions. Whatever the table lacks falls back to the enumerator itself.
 */
#include "velmora/platform/account/ProviderType.h"

#include "velmora/base/text/Text.h"

namespace velmora::ProviderTypes {

namespace {

struct ServiceName {
	ProviderType providerType;
	std::string_view name;
};

constexpr ServiceName ServiceNames[] = {
	{ProviderType::GameCenter, "gamecenter"},
	{ProviderType::GooglePlayGames, "googleplay"},
	{ProviderType::Facebook, "facebook"},
	{ProviderType::SignInWithApple, "appleid"},
	{ProviderType::SignInWithGoogle, "googlesignin"},
	{ProviderType::Dummy, "dummyemail"},
};

} // namespace

std::string ToCanonicalString(ProviderType providerType) {
	for (const ServiceName& service : ServiceNames) {
		if (service.providerType == providerType) return std::string(service.name);
	}
	// DeviceId and Test have no row, so they become "deviceid" and "test".
	return ToLower(NameOf(providerType));
}

std::optional<ProviderType> From(std::string_view text) {
	for (const ServiceName& service : ServiceNames) {
		if (EqualsIgnoreCase(service.name, text)) return service.providerType;
	}
	std::int64_t value = 0;
	// Reached only when no service name matched: "GooglePlay" is found above, "GooglePlayGames"
	// here.
	if (!EnumInfoOf<ProviderType>().Find(text, value)) return std::nullopt;
	return static_cast<ProviderType>(value);
}

} // namespace velmora::ProviderTypes
