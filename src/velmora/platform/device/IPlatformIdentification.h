/*
 * Separates what services may read about the player, app and session from what the platform itself
 * may change. Readers query the current values and can bind to playerUpdated to learn of a new
 * player; the internal interface adds the call that passes in an account.
 */
#pragma once

#include "velmora/base/events/BindableEvent.h"
#include "velmora/base/time/TimeSpan.h"
#include "velmora/platform/core/identity/IPlatformPlayer.h"
#include "velmora/platform/core/options/PlatformEnvironment.h"

#include <memory>

namespace velmora {

class IPlatformAccountManagerInternal;
// Declared only, which is enough for functions that return it by value; code that calls them needs
// the full type from InstallInfo.h.
struct InstallInfo;

// Identifies the player, the device, the app, its installation and the session.
class IPlatformIdentification {
public:
	virtual ~IPlatformIdentification() = default;

	// Can be null, so callers check it before use, as VerifyIdentificationData does.
	virtual std::shared_ptr<IPlatformPlayer> player() const = 0;
	virtual IEventBinder<std::shared_ptr<IPlatformPlayer>>& playerUpdated() = 0;
	virtual std::string deviceId() const = 0;
	virtual std::string adId() const = 0;
	virtual std::string bundleId() const = 0;
	virtual std::string gameTokenId() const = 0;
	virtual std::string projectId() const = 0;
	// "<project id>:<environment in lower case>"
	virtual std::string tenantId() const = 0;
	virtual PlatformEnvironment environment() const = 0;
	virtual std::string platformVersion() const = 0;
	virtual std::string gameVersion() const = 0;
	virtual std::string gameBuildNumber() const = 0;
	virtual InstallInfo currentInstall() const = 0;
	virtual InstallInfo firstInstall() const = 0;
	virtual bool isReinstall() const = 0;
	virtual bool isFirstSession() const = 0;
	virtual std::int64_t sessionCount() const = 0;
	virtual DateTime currentSessionStartDate() const = 0;
	virtual DateTime previousSessionStartDate() const = 0;

	virtual void Initialize() = 0;
	virtual void HookToAccountManager(IPlatformAccountManagerInternal& accountManager) = 0;
};

// Code that holds only the base interface cannot replace the player.
class IPlatformIdentificationInternal : public IPlatformIdentification {
public:
	virtual void UpdatePlayer(const IPlayerAccount& account) = 0;
	virtual TimeSpan sessionDuration() const = 0;
};

} // namespace velmora
