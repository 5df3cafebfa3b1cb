#pragma once

#include "velmora/base/events/Disposables.h"
#include "velmora/platform/core/IVelmoraPlatform.h"

namespace velmora {

class IABTest;
class IPlatformApplicationEvents;
class IPlatformThreading;
class IRemoteConfig;
class IdentificationAlternateInstrumentation;

// The platform together with the parts that only its services use. VelmoraPlatformBuilder creates it. Only one can
// exist at a time.
class VelmoraPlatform : public IVelmoraPlatform {
public:
	// The platform that exists now, or null.
	static VelmoraPlatform* current() { return sharedInstance; }
	// Allows another platform to be built although this one was not disposed.
	static void ResetState();

	explicit VelmoraPlatform(PlatformEnvironment environment);
	~VelmoraPlatform() override;
	void Dispose() override;

	std::shared_ptr<IPlatformApplicationEvents> applicationEvents;
	std::shared_ptr<IPlatformThreading> threading;
	std::shared_ptr<IABTest> abTest;
	std::shared_ptr<IRemoteConfig> remoteConfig;
	std::shared_ptr<IdentificationAlternateInstrumentation> identificationInstrumentation;

	// Services to dispose with the platform, in this order, regardless of the order in which they were built.
	struct Endings {
		std::shared_ptr<IDisposable> analytics;
		std::shared_ptr<IDisposable> notificationCenter;
		std::shared_ptr<IDisposable> remoteConfig;
		std::shared_ptr<IDisposable> playerJourney;
		std::shared_ptr<IDisposable> metagameConnection;
		std::shared_ptr<IDisposable> deepLink;
		std::shared_ptr<IDisposable> crossPromo;
		std::shared_ptr<IDisposable> applicationEvents;
		// All other services, in the order in which they were built.
		Disposables others;
		// The core services; the logger last.
		Disposables core;
	} endings;

private:
	static VelmoraPlatform* sharedInstance;
};

} // namespace velmora
