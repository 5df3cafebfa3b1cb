#pragma once

#include "velmora/platform/account/ILoginProvider.h"
#include "velmora/platform/account/ProviderType.h"

namespace velmora {

class IPlatformIdentification;
class IPlatformLogger;

// Signs in with the device's id, without any user interaction.
class DeviceIdProvider : public ILoginProvider {
public:
	explicit DeviceIdProvider(std::shared_ptr<IPlatformIdentification> identification)
		: identification(std::move(identification)) {}

	void Login(Success success, Failure failure) override;
	bool Logout() override;
	bool IsLogged() const override { return playerInfo.has_value(); }
	std::string GetUserId() const override { return playerInfo ? playerInfo->id : std::string(); }
	std::string GetUserToken() const override { return playerInfo ? playerInfo->token : std::string(); }
	std::string GetProviderName() const override { return ProviderTypes::ToCanonicalString(ProviderType::DeviceId); }

private:
	const std::shared_ptr<IPlatformIdentification> identification;
	std::optional<PlayerInfoFromProvider> playerInfo;
};

// Always signed in as a fixed Facebook test user.
class TestProvider : public ILoginProvider {
public:
	void Login(Success success, Failure failure) override;
	bool Logout() override { return true; }
	bool IsLogged() const override { return true; }
	std::string GetUserId() const override;
	std::string GetUserToken() const override;
	std::string GetProviderName() const override { return ProviderTypes::ToCanonicalString(ProviderType::Facebook); }
};

// The base of placeholders for providers that this device does not support (null objects). Every call logs an error.
class AbsentProvider : public ILoginProvider {
public:
	void Login(Success success, Failure failure) override;
	bool Logout() override;
	bool IsLogged() const override;
	bool IsWaitingLoginResponse() const override;
	bool IsEnabled() const override { return false; }
	std::string GetUserId() const override;
	std::string GetUserToken() const override;

protected:
	AbsentProvider(std::shared_ptr<IPlatformLogger> logger, std::string errorMessage, std::string loginProblem)
		: logger(std::move(logger)), errorMessage(std::move(errorMessage)), loginProblem(std::move(loginProblem)) {}
	void LogError() const;

private:
	const std::shared_ptr<IPlatformLogger> logger;
	const std::string errorMessage;
	const std::string loginProblem;
};

// The placeholder for a provider that this device does not support.
class UnavailableProvider : public AbsentProvider {
public:
	UnavailableProvider(ProviderType providerType, const std::shared_ptr<IPlatformLogger>& logger,
		const std::string& additionalErrorLogMessage = {});

	bool isAssociated() const override { return false; }
	void SetAssociated(bool) override {}
	std::string GetProviderName() const override { return ProviderTypes::ToCanonicalString(providerType); }

private:
	const ProviderType providerType;
};

class [[deprecated("UnavailableProvider knows which service it stands for")]] NotAvailableProvider
	: public AbsentProvider {
public:
	explicit NotAvailableProvider(std::shared_ptr<IPlatformLogger> logger);

	std::string GetProviderName() const override;
};

} // namespace velmora
