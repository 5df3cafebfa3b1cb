/*
 * Signs in with whatever address the popup returns and keeps that user through the given
 * persistency. Login answers at once when a user is bound, and otherwise opens the popup, binds
 * its input and then answers. boundAccount decides whether somebody is signed in, and
 * UpdateStorage replaces it along with the storage.
 */
#include "velmora/platform/account/providers/DummyProvider.h"

#include "velmora/base/events/WhileAlive.h"
#include "velmora/engine/Log.h"
#include "velmora/platform/account/ProviderType.h"
#include "velmora/platform/account/providers/DummyProviderLoginPopup.h"

namespace velmora {

void DummyProvider::UpdateStorage(std::shared_ptr<IFilePersistency> persistency) {
	this->persistency = std::move(persistency);
	// Cleared before the read, so that a failed read cannot leave the previous account's user
	// bound.
	boundAccount.reset();
	SetAssociated(false);
	// Reads through the member, because the parameter of the same name has been moved from.
	Log::Guard(
		"reading the dummy provider's user", [&] { boundAccount = this->persistency->Read<PlayerInfoFromProvider>(); });
}

void DummyProvider::Login(Success success, Failure failure) {
	if (boundAccount) return Answer(success, *boundAccount);
	waitingLogin = true;
	DummyProviderLoginPopup::Open().Setup("Dummy Email",
		WhileAlive(this,
			[this, success](const std::string& token, const std::string& email) {
				// Reset before the answer, so that a callback that asks IsWaitingLoginResponse
				// sees the login as finished.
				waitingLogin = false;
				// The address serves as the user's id.
				Bind({email, token});
				Answer(success, *boundAccount);
			}),
		WhileAlive(this, [this, failure] {
			waitingLogin = false;
			Answer(failure, "Canceled");
		}));
}

void DummyProvider::Bind(const PlayerInfoFromProvider& user) {
	// Set before the write, so the login holds for this session even if storing fails.
	boundAccount = user;
	Log::Guard("keeping the dummy provider's user", [&] { persistency->Write(user); });
}

bool DummyProvider::Logout() {
	// If the stored user stayed, the next UpdateStorage with this persistency would bring it back.
	persistency->Delete();
	boundAccount.reset();
	return true;
}

std::string DummyProvider::GetUserId() const {
	if (boundAccount) return boundAccount->id;
	Log::Information("[AccountManager] account not bound. Returning empty string.");
	return {};
}

std::string DummyProvider::GetUserToken() const {
	if (boundAccount) return boundAccount->token;
	Log::Information("[AccountManager] account not bound. Returning empty token.");
	return {};
}

std::string DummyProvider::GetProviderName() const { return ProviderTypes::ToCanonicalString(ProviderType::Dummy); }

} // namespace velmora
