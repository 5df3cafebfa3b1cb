/*
 * Implements sign-in providers that wait for no outside service. The device and test providers
 * have their answer ready as soon as Login is called and ignore the failure callback. The
 * unavailable one refuses everything and logs an error on each request, even on a plain query such
 * as IsLogged.
 */
#include "platform/account/providers/SimpleProviders.h"

#include "platform/account/providers/LoginProviderSettings.h"
#include "platform/core/logging/IPlatformLogger.h"
#include "platform/device/IPlatformIdentification.h"

namespace Velmora {

void DeviceIdProvider::Login(Success success, Failure) {
	// Stored before the answer goes out, so a receiver that asks the provider at once already
	// finds the player.
	playerInfo = {identification->deviceId(), LoginProviderSettings::Current().deviceIdToken};
	Answer(success, *playerInfo);
}

bool DeviceIdProvider::Logout() {
	playerInfo.reset();
	return true;
}

// Keeps no player of its own: the getters ask the settings on each call.
void TestProvider::Login(Success success, Failure) { Answer(success, {GetUserId(), GetUserToken()}); }
std::string TestProvider::GetUserId() const { return LoginProviderSettings::Current().testUserId; }
std::string TestProvider::GetUserToken() const { return LoginProviderSettings::Current().testUserToken; }

static constexpr const char* notAvailable = "Not available for the current platform";

// With the additional message "No library" the log reads "Not available for the current platform:
// No library"; without one the colon is left out too.
UnavailableProvider::UnavailableProvider(ProviderType providerType, const std::shared_ptr<IPlatformLogger>& logger,
	const std::string& additionalErrorLogMessage)
	: providerType(providerType),
	  logger(logger->WithPrefix("[" + NameOf(providerType) + "]")),
	  errorMessage(notAvailable + (additionalErrorLogMessage.empty() ? "" : ": " + additionalErrorLogMessage)) {}

void UnavailableProvider::LogError() const { logger->LogError(errorMessage); }

// The caller gets only the short text; the additional message stays in the log.
void UnavailableProvider::Login(Success, Failure failure) {
	LogError();
	Answer(failure, notAvailable);
}

bool UnavailableProvider::Logout() {
	LogError();
	return false;
}

bool UnavailableProvider::IsLogged() const {
	LogError();
	return false;
}

bool UnavailableProvider::IsWaitingLoginResponse() const {
	LogError();
	return false;
}

std::string UnavailableProvider::GetUserId() const {
	LogError();
	return {};
}

std::string UnavailableProvider::GetUserToken() const {
	LogError();
	return {};
}

} // namespace Velmora
