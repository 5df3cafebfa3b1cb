#pragma once

#include "base/events/Disposables.h"
#include "platform/core/IVelmoraPlatform.h"

namespace Velmora {

class IABTest;
class IPlatformApplicationEvents;
class IPlatformThreading;
class IRemoteConfig;
class IdentificationAlternateInstrumentation;

// The platform with what only its own services use. VelmoraPlatformBuilder makes and fills it. There is one at a time:
// the next can be built once this one is disposed.
class VelmoraPlatform : public IVelmoraPlatform {
public:
	// The platform that exists now, or null.
	static VelmoraPlatform* current() { return sharedInstance; }
	// Lets the next platform be built although this one was not disposed.
	static void ResetState();

	explicit VelmoraPlatform(PlatformEnvironment environment);
	~VelmoraPlatform() override;
	void Dispose() override;

	std::shared_ptr<IPlatformApplicationEvents> applicationEvents;
	std::shared_ptr<IPlatformThreading> threading;
	std::shared_ptr<IABTest> abTest;
	std::shared_ptr<IRemoteConfig> remoteConfig;
	std::shared_ptr<IdentificationAlternateInstrumentation> identificationInstrumentation;

	// Services that have to end with the platform. They end in this order, whatever the order in which they were built.
	struct Endings {
		std::shared_ptr<IDisposable> analytics;
		std::shared_ptr<IDisposable> notificationCenter;
		std::shared_ptr<IDisposable> remoteConfig;
		std::shared_ptr<IDisposable> playerJourney;
		std::shared_ptr<IDisposable> metagameConnection;
		std::shared_ptr<IDisposable> deepLink;
		std::shared_ptr<IDisposable> crossPromo;
		std::shared_ptr<IDisposable> applicationEvents;
		// Any other service, in the order of building.
		Disposables others;
		// The core itself: requests, subscriptions, the logger last.
		Disposables core;
	} endings;

private:
	static VelmoraPlatform* sharedInstance;
};

} // namespace Velmora
