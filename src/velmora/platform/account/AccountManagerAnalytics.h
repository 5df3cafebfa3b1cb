#pragma once

#include "velmora/platform/account/ProviderType.h"

#include <memory>

namespace velmora {

class IAnalytics;
class IPlatformIdentificationInternal;

// Sends analytics events when the player's account is linked to a sign-in provider, or replaced by the account linked
// there.
class AccountManagerAnalytics {
public:
	AccountManagerAnalytics(
		std::shared_ptr<IPlatformIdentificationInternal> identification, std::shared_ptr<IAnalytics> analytics)
		: identification(std::move(identification)), analytics(std::move(analytics)) {}

	struct AccountChange {
		std::string oldAccountId;
		std::string newAccountId;
		ProviderType providerType{};
		bool isNewAccountCreation = false;
		bool isEphemeralAccountIdDiscard = false; // the old account had no provider and cannot be recovered
		bool canDetermineIfOldAccountIdIsEphemeral = true;
	};
	void OnAccountChange(const AccountChange& change) const;

private:
	const std::shared_ptr<IPlatformIdentificationInternal> identification;
	const std::shared_ptr<IAnalytics> analytics;
};

} // namespace velmora
