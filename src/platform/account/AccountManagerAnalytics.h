#pragma once

#include "platform/account/ProviderType.h"

#include <memory>

namespace Velmora {

class IAnalytics;
class IPlatformIdentificationInternal;

// Reports that the player's account was linked to a sign-in service, or replaced by the one linked to it.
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
		bool isEphemeralAccountIdDiscard = false; // the old account was linked to nothing, and so is lost
		bool canDetermineIfOldAccountIdIsEphemeral = true;
	};
	void OnAccountChange(const AccountChange& change) const;

private:
	const std::shared_ptr<IPlatformIdentificationInternal> identification;
	const std::shared_ptr<IAnalytics> analytics;
};

} // namespace Velmora
