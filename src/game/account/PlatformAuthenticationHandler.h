#pragma once

#include "base/Owned.h"
#include "game/account/Provider.h"
#include "platform/core/identity/IPlatformPlayer.h"

#include <functional>
#include <vector>

namespace Velmora {
struct PlatformAuthenticationResult;
}

// The player who is signed in to the platform, as the game sees them. The platform signs in by itself while it is
// built; whoever needs the outcome leaves a callback, which is called at once when the outcome is known already.
class PlatformAuthenticationHandler : public Owned,
									  public Provider<std::shared_ptr<Velmora::IPlatformPlayer>>,
									  public Velmora::IPlatformPlayer {
public:
	using IPlatformPlayer = Velmora::IPlatformPlayer;
	using PlayerCallback = std::function<void(const std::shared_ptr<IPlatformPlayer>&)>;
	using ErrorCallback = std::function<void()>;

	// For the whole process, so that those who send requests need no handler.
	static bool authenticated();
	// A restarted game begins signed out.
	static void ResetAuthentication();

	bool authenticationFailed() const { return authenticationFailed_; }
	// The value is null while nobody is signed in. Setting it also remembers the account on the device, and names it in
	// crash reports.
	void SetValue(std::shared_ptr<IPlatformPlayer> player) override;

	// A player without a token counts as not signed in.
	void Authenticate(const Velmora::PlatformAuthenticationResult& result);
	void Failed();
	void Reset();

	// Never called once authentication has failed.
	void OnAuthenticateCallback(PlayerCallback callback);
	// Never called once it has succeeded.
	void OnAuthenticationFailCallback(ErrorCallback callback);

	// All empty while there is no player.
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
	std::vector<PlayerCallback> authenticationCallbacks;
	std::vector<ErrorCallback> authenticationError;
};
