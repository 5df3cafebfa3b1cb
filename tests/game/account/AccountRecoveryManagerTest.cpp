/*
 * Drives AccountRecoveryManager against a scripted account manager. Each case sets what the
 * platform will answer, connects to one provider, and compares the result and the exact order of
 * recover, link and unlink calls. That order matters: an account is looked for before a link is
 * tried, and a link that is taken leads to unlinking and one more round.
 */
#include "game/account/AccountRecoveryManager.h"

#include "game/data/IRemoteConfig.h"
#include "kit/GameLog.h"
#include "velmora/engine/Engine.h"
#include "velmora/platform/account/IPlatformAccountManager.h"

#include <gmock/gmock.h>

using namespace testing;

namespace {

// Answers at once, as scripted, and remembers what was asked.
struct AccountManager : IPlatformAccountManager {
	void AssociateAccountWithProvider(
		ProviderType, Callback<> success, Callback<AccountAssociationError> failure) override {
		calls += "link ";
		// Errors are used up from the back, one for each attempt. Once none is left, linking
		// succeeds, so a list of one error means "fails first, then works".
		if (links.empty()) return success();
		const AccountAssociationErrorType error = links.back();
		links.pop_back();
		failure({error, "taken", {}});
	}
	void DisassociateAccountFromProvider(
		ProviderType provider, Callback<> success, Callback<AccountDisassociationError> failure) override {
		calls += "unlink ";
		// One provider refuses to be unlinked, so a case can show that the manager carries on
		// after such a failure.
		if (provider == ProviderType::Dummy)
			failure({AccountDisassociationErrorType::InternalError, "stuck"});
		else
			success();
	}
	void RecoverAccountFromProvider(ProviderType, Callback<std::shared_ptr<IPlatformPlayer>> success,
		Callback<AccountRecoveryError> failure) override {
		calls += "recover ";
		if (isRecoverable)
			success(nullptr);
		else
			failure({AccountRecoveryErrorType::NoAccountFound, "none"});
	}
	void LoadAssociatedProviders(
		Callback<std::vector<ProviderType>> success, Callback<ProviderAssociationLoadError>) override {
		success(associated);
	}
	// Unlinking leaves this list as it is. What the manager did is seen from the calls, not from
	// here.
	bool IsAssociated(ProviderType provider) const override {
		return std::ranges::find(associated, provider) != associated.end();
	}

	// Calls to these methods leave no trace in `calls`, so the cases would not notice them.
	void CreateOrAuthenticate(Callback<PlatformAuthenticationResult>) override {}
	void LoginWithProvider(ProviderType, Callback<PlayerInfoFromProvider>, Callback<PlatformAccountError>) override {}
	bool Logout(ProviderType) override { return false; }
	bool IsLogged(ProviderType) const override { return false; }
	bool IsProviderEnabled(ProviderType) const override { return true; }
	std::string GetProviderUserId(ProviderType) const override { return {}; }

	std::vector<AccountAssociationErrorType> links; // errors, the last one first
	std::vector<ProviderType> associated;
	bool isRecoverable = false;
	std::string calls;
};

} // namespace

TEST(AccountRecoveryManager, RecoversBeforeItLinksAndUnlinksOnce) {
	using enum AccountAssociationErrorType;
	using enum AccountConnectionResult;
	struct Case {
		bool recoverable;
		std::vector<AccountAssociationErrorType> links;
		std::vector<ProviderType> associated;
		AccountConnectionResult result;
		const char* calls;
	};
	const auto taken = ProviderAlreadyAssociatedWithAnotherAccount;
	// In the fifth case nothing is recovered and the link is taken. Both associated providers are
	// unlinked, of which the second fails, and the next round links, as no error is left. The last
	// case has three errors but uses two: after the second round the manager gives up with Error.
	// An InternalError ends it in the first round, and a provider that is already associated
	// causes no call at all.
	const Case cases[] = {
		{false, {}, {ProviderType::Facebook}, AccountAlreadyLinked, ""},
		{true, {}, {}, AccountRecovered, "recover "},
		{false, {}, {}, AccountLinked, "recover link "},
		{false, {InternalError}, {}, Error, "recover link "},
		{false, {taken}, {ProviderType::DeviceId, ProviderType::Dummy}, AccountLinked,
			"recover link unlink unlink recover link "},
		{false, {taken, taken, taken}, {}, Error, "recover link recover link "},
	};
	Engine engine;
	for (const Case& each : cases) {
		const auto accounts = std::make_shared<AccountManager>();
		accounts->isRecoverable = each.recoverable;
		accounts->links = each.links;
		accounts->associated = each.associated;
		const auto manager = Make<AccountRecoveryManager>(accounts, nullptr);
		const Task<AccountConnectionResult> connection = manager->ConnectToProvider(ProviderType::Facebook, {});
		// The fake answers within each call, so the connection must have ended without a frame of
		// the engine.
		ASSERT_TRUE(connection.isEnded());
		EXPECT_EQ(connection.result(), each.result) << each.calls;
		EXPECT_EQ(accounts->calls, each.calls);
	}
}
