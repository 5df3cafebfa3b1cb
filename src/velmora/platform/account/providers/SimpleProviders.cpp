#include "velmora/platform/account/providers/SimpleProviders.h"

#include "velmora/platform/account/providers/LoginProviderSettings.h"
#include "velmora/platform/core/logging/IPlatformLogger.h"
#include "velmora/platform/device/IPlatformIdentification.h"

namespace velmora {

void DeviceIdProvider::Login(Success success, Failure) {
	playerInfo = {identification->deviceId(), LoginProviderSettings::Current().deviceIdToken};
	Answer(success, *playerInfo);
}

bool DeviceIdProvider::Logout() {
	playerInfo.reset();
	return true;
}

void TestProvider::Login(Success success, Failure) { Answer(success, {GetUserId(), GetUserToken()}); }
std::string TestProvider::GetUserId() const { return LoginProviderSettings::Current().testUserId; }
std::string TestProvider::GetUserToken() const { return LoginProviderSettings::Current().testUserToken; }

// Unavailable providers

void AbsentProvider::LogError() const { logger->LogError(errorMessage); }

void AbsentProvider::Login(Success, Failure failure) {
	LogError();
	Answer(failure, loginProblem);
}

bool AbsentProvider::Logout() {
	LogError();
	return false;
}

bool AbsentProvider::IsLogged() const {
	LogError();
	return false;
}

bool AbsentProvider::IsWaitingLoginResponse() const {
	LogError();
	return false;
}

std::string AbsentProvider::GetUserId() const {
	LogError();
	return {};
}

std::string AbsentProvider::GetUserToken() const {
	LogError();
	return {};
}

static constexpr const char* NotAvailable = "Not available for the current platform";

UnavailableProvider::UnavailableProvider(ProviderType providerType, const std::shared_ptr<IPlatformLogger>& logger,
	const std::string& additionalErrorLogMessage)
	: AbsentProvider(logger->WithPrefix("[" + NameOf(providerType) + "]"),
		  NotAvailable + (additionalErrorLogMessage.empty() ? "" : ": " + additionalErrorLogMessage), NotAvailable),
	  providerType(providerType) {}

NotAvailableProvider::NotAvailableProvider(std::shared_ptr<IPlatformLogger> logger)
	: AbsentProvider(std::move(logger), std::string("NotAvailableProvider: ") + NotAvailable,
		  "Login not available for the current platform") {}

std::string NotAvailableProvider::GetProviderName() const {
	LogError();
	return {};
}

} // namespace velmora
