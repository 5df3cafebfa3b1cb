/*
 * Reports a change of account as a single event whose values are all text: flags become "true" or
 * "false", and the provider its canonical name. The session length is read when the event is sent,
 * so call this at the time of the change.
 */
#include "velmora/platform/account/AccountManagerAnalytics.h"

#include "velmora/base/text/Format.h"
#include "velmora/platform/analytics/IAnalytics.h"
#include "velmora/platform/device/IPlatformIdentification.h"

namespace velmora {

void AccountManagerAnalytics::OnAccountChange(const AccountChange& change) const {
	const auto flag = [](bool value) { return value ? "true" : "false"; };
	analytics->SendEvent("ChangeAccountId",
		{{"oldAccountId", change.oldAccountId}, {"newAccountId", change.newAccountId},
			{"associatedLoginProvider", ProviderTypes::ToCanonicalString(change.providerType)},
			{"sessionLengthInSeconds", ToText(identification->sessionDuration().totalSeconds(), "F0")},
			{"isNewAccountCreation", flag(change.isNewAccountCreation)},
			{"isEphemeralAccountIdDiscard", flag(change.isEphemeralAccountIdDiscard)},
			{"canDetermineIfOldAccountIdIsEphemeral", flag(change.canDetermineIfOldAccountIdIsEphemeral)}});
}

} // namespace velmora
