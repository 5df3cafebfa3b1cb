/*
 * Holds the signed-in player and passes the result of the sign-in to waiting callbacks.
 * Authenticate stores the player, derives the signed-in flag from its token and empties both
 * callback lists; Failed records the failure and calls the error callbacks. After a success or a
 * call of Failed, a newly registered callback is called at once or dropped, depending on the
 * flags. The getters forward to the stored player and fall back to an empty value.
 */
#include "game/account/PlatformAuthenticationHandler.h"

#include "game/preferences/LocalPersistenceDevice.h"
#include "velmora/base/text/Text.h"
#include "velmora/engine/phone/CrashReporter.h"
#include "velmora/platform/account/IPlatformAccountManager.h"

#include <utility>

namespace critters {

static bool isAuthenticated = false;

bool PlatformAuthenticationHandler::authenticated() { return isAuthenticated; }

void PlatformAuthenticationHandler::ResetAuthentication() { isAuthenticated = false; }

void PlatformAuthenticationHandler::SetValue(std::shared_ptr<IPlatformPlayer> player) {
	// The base class stores the player first, because accountId() below reads it from the stored
	// value.
	Provider::SetValue(std::move(player));
	LocalPersistenceDevice::SetCachedPlayerId(accountId());
	ICrashReporter::Current().SetKey("AccountId", accountId());
	ICrashReporter::Current().SetUserId(IsBlank(accountId()) ? "undefined" : accountId());
}

void PlatformAuthenticationHandler::Authenticate(const PlatformAuthenticationResult& result) {
	// Without a player nothing changes, and the callbacks stay queued for a later result.
	if (!result.player) return;
	SetValue(result.player);
	isNewAccount_ = result.isNewAccount;
	isAuthenticated = !IsBlank(authenticationToken());
	// Both lists are emptied before a callback runs, so one that registers another callback cannot
	// alter the list being walked.
	const auto succeeded = std::exchange(authenticationCallbacks, {});
	const auto failed = std::exchange(authenticationError, {});
	if (!isAuthenticated) {
		for (const ErrorCallback& callback : failed) callback();
		return;
	}
	authenticationFailed_ = isAccountLost_ = false; // an earlier attempt may have failed
	for (const PlayerCallback& callback : succeeded) callback(value());
}

void PlatformAuthenticationHandler::Failed(bool isAccountLost) {
	authenticationFailed_ = true;
	isAccountLost_ = isAccountLost;
	authenticationCallbacks.clear();
	// Walks a copy, since a callback may call Reset, which clears the list. The list itself is
	// kept here, so a second failure calls the same callbacks again.
	for (const ErrorCallback& callback : std::vector(authenticationError)) callback();
}

void PlatformAuthenticationHandler::Reset() {
	Provider::SetValue(nullptr);
	isAuthenticated = false;
	authenticationFailed_ = isAccountLost_ = false;
	authenticationCallbacks.clear();
	authenticationError.clear();
}

void PlatformAuthenticationHandler::OnAuthenticateCallback(PlayerCallback callback) {
	if (authenticationFailed_) return;
	if (isAuthenticated) return callback(value());
	authenticationCallbacks.push_back(std::move(callback));
}

void PlatformAuthenticationHandler::OnAuthenticationFailCallback(ErrorCallback callback) {
	if (isAuthenticated) return;
	if (authenticationFailed_) return callback();
	authenticationError.push_back(std::move(callback));
}

const std::string& PlatformAuthenticationHandler::TextOf(const std::string& (IPlatformPlayer::*getter)() const) const {
	// Static, because a reference to it is returned and must outlive the call.
	static const std::string none;
	return value() ? (*value().*getter)() : none;
}

const std::string& PlatformAuthenticationHandler::name() const { return TextOf(&IPlatformPlayer::name); }
const std::string& PlatformAuthenticationHandler::privatePlayerId() const {
	return TextOf(&IPlatformPlayer::privatePlayerId);
}
const std::string& PlatformAuthenticationHandler::publicPlayerId() const {
	return TextOf(&IPlatformPlayer::publicPlayerId);
}
const std::string& PlatformAuthenticationHandler::accountId() const { return TextOf(&IPlatformPlayer::accountId); }
const std::string& PlatformAuthenticationHandler::authenticationToken() const {
	return TextOf(&IPlatformPlayer::authenticationToken);
}
const std::string& PlatformAuthenticationHandler::banReason() const { return TextOf(&IPlatformPlayer::banReason); }
DateTime PlatformAuthenticationHandler::bannedUntil() const { return value() ? value()->bannedUntil() : DateTime(); }

} // namespace critters
