#pragma once

#include "velmora/base/Owned.h"
#include "velmora/platform/account/ILoginProvider.h"
#include "velmora/platform/persistency/FilePersistency.h"

namespace velmora {

// A provider for development: accepts any e-mail address typed into a popup, and remembers it per account.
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

	// Loads the user who is stored for another account, and clears the link state.
	void UpdateStorage(std::shared_ptr<IFilePersistency> persistency);

private:
	void Bind(const PlayerInfoFromProvider& user);

	std::shared_ptr<IFilePersistency> persistency;
	std::optional<PlayerInfoFromProvider> boundAccount;
	bool waitingLogin = false;
};

} // namespace velmora
