/*
 * Builds the table that maps each ProviderType handled here to the object that signs in with it.
 * Creating a provider already has effects: the dummy one reads its stored user, the Facebook one
 * calls Init on the shared wrapper, and the Google Play Games one starts to authenticate. The
 * arguments must therefore be ready for use before the call.
 */
#include "velmora/platform/account/providers/DefaultProviders.h"

#include "velmora/platform/account/providers/DummyProvider.h"
#include "velmora/platform/account/providers/FacebookProvider.h"
#include "velmora/platform/account/providers/GooglePlayGamesProvider.h"
#include "velmora/platform/account/providers/GoogleSignInProvider.h"
#include "velmora/platform/account/providers/SimpleProviders.h"
#include "velmora/platform/core/logging/IPlatformLogger.h"

namespace velmora {

ILoginController::Providers MakeDefaultProviders(const ProviderStorage& storage,
	const std::shared_ptr<IPlatformNetworkingInternal>& networkClient,
	const std::shared_ptr<IPlatformIdentification>& identification, const std::shared_ptr<IPlatformLogger>& logger,
	const std::shared_ptr<ITrackingTransparency>& trackingTransparency,
	const std::shared_ptr<IFacebookInternal>& facebook, const FacebookOptions& facebookOptions) {
	using enum ProviderType;
	ILoginController::Providers providers;
	providers.Set(Dummy, Make<DummyProvider>(storage.dummyProviderPersistence));
	// Absent loginPermissions select the provider's default permissions. The initializationHandler
	// runs at the end of its initialization callback.
	providers.Set(Facebook,
		Make<FacebookProvider>(logger->Extend(), trackingTransparency, facebook, facebookOptions.loginPermissions,
			facebookOptions.initializationHandler));
	providers.Set(SignInWithGoogle, Make<GoogleSignInProvider>(logger->Extend()));
	// Gets the logger itself, since its constructor calls Extend.
	providers.Set(GooglePlayGames,
		Make<GooglePlayGamesProvider>(
			logger, std::make_shared<GooglePlayGamesTokenExchanger>(networkClient, identification)));
	// These types still get an entry, so a lookup finds a provider object for them instead of a
	// gap.
	for (const ProviderType unavailable : {GameCenter, SignInWithApple}) {
		providers.Set(unavailable, std::make_shared<UnavailableProvider>(unavailable, logger->Extend()));
	}
	return providers;
}

} // namespace velmora
