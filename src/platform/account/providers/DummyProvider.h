#pragma once

#include "base/Owned.h"
#include "platform/account/ILoginProvider.h"
#include "platform/persistency/FilePersistency.h"

namespace Velmora {

// For development: takes any e-mail address that is typed, and remembers it for each account.
class DummyProvider : public Owned, public ILoginProvider {
public:
	explicit DummyProvider(std::shared_ptr<IFilePersistency> persistency) { UpdateStorage(std::move(persistency)); }

	void Login(Success success, Failure failure) override;
	bool Logout() override;
	bool IsLogged() const override { return boundAccount.has_value(); }
	bool IsWaitingLoginResponse() const override { return waitingLogin; }
	std::string GetUserId() const override;
	std::string GetUserToken() const override;
	std::string GetProviderName() const override;

	// Another account has become the current one: from now on its user counts, and the former link does not.
	void UpdateStorage(std::shared_ptr<IFilePersistency> persistency);

private:
	void Bind(const PlayerInfoFromProvider& user);

	std::shared_ptr<IFilePersistency> persistency;
	std::optional<PlayerInfoFromProvider> boundAccount;
	bool waitingLogin = false;
};

} // namespace Velmora
