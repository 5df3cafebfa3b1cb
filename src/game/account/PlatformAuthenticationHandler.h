#pragma once

#include "game/account/Provider.h"
#include "velmora/base/Owned.h"
#include "velmora/platform/core/identity/IPlatformPlayer.h"

#include <functional>
#include <vector>

namespace velmora {
struct PlatformAuthenticationResult;
}

namespace critters {

// The player who is signed in to the platform. The sign-in starts by itself when the platform is created. Others
// register a callback for the result, which is called immediately if the result is already known.
class PlatformAuthenticationHandler : public Owned,
									  public Provider<std::shared_ptr<IPlatformPlayer>>,
									  public IPlatformPlayer {
public:
	using IPlatformPlayer = IPlatformPlayer;
	using PlayerCallback = std::function<void(const std::shared_ptr<IPlatformPlayer>&)>;
	using ErrorCallback = std::function<void()>;

	// Static, so that code that sends requests does not need this object.
	static bool authenticated();
	// Called when the game restarts, since each run signs in again.
	static void ResetAuthentication();

	// True if the account was created in this run.
	bool isNewAccount() const { return isNewAccount_; }
	bool authenticationFailed() const { return authenticationFailed_; }
	// True if it failed because this device has no token for the player's account. It will fail at each start.
	bool isAccountLost() const { return isAccountLost_; }
	// The value is null while no player is signed in. Setting it also stores the account id on the device and adds it
	// to crash reports.
	void SetValue(std::shared_ptr<IPlatformPlayer> player) override;

	// A player without a token counts as not signed in.
	void Authenticate(const PlatformAuthenticationResult& result);
	void Failed(bool isAccountLost = false);
	void Reset();

	// The callback is not called if the authentication fails.
	void OnAuthenticateCallback(PlayerCallback callback);
	// The callback is not called if the authentication succeeds.
	void OnAuthenticationFailCallback(ErrorCallback callback);

	// All empty while no player is signed in.
	const std::string& name() const override;
	const std::string& privatePlayerId() const override;
	const std::string& publicPlayerId() const override;
	const std::string& accountId() const override;
	const std::string& authenticationToken() const override;
	DateTime bannedUntil() const override;
	const std::string& banReason() const override;

private:
	const std::string& TextOf(const std::string& (IPlatformPlayer::*getter)() const) const;

	bool authenticationFailed_ = false;
	bool isAccountLost_ = false;
	bool isNewAccount_ = false;
	std::vector<PlayerCallback> authenticationCallbacks;
	std::vector<ErrorCallback> authenticationError;
};

} // namespace critters
