#include "velmora/platform/account/providers/GoogleSignInProvider.h"

#include "velmora/base/events/WhileAlive.h"
#include "velmora/platform/account/ProviderType.h"
#include "velmora/platform/account/providers/GoogleSignInNativeBridge.h"
#include "velmora/platform/core/logging/IPlatformLogger.h"

namespace velmora {

GoogleSignInProvider::GoogleSignInProvider(
	const std::shared_ptr<IPlatformLogger>& logger, std::shared_ptr<IGoogleSignInNativeBridge> bridge)
	: logger(logger->WithPrefix("[GoogleSignIn]")),
	  nativeBridge(bridge ? std::move(bridge) : std::make_shared<GoogleSignInNativeBridge>(this->logger)) {
	if (nativeBridge->IsAvailable())
		InitializeBridge();
	else
		this->logger->LogWarning("Google Sign-In native bridge is not available for this platform");
}

void GoogleSignInProvider::InitializeBridge() {
	try {
		nativeBridge->Initialize();
		isInitialized = true;
		logger->LogDebug("Google Sign-In native bridge initialized successfully");
	} catch (const std::exception& exception) {
		logger->LogError(std::string("Failed to initialize Google Sign-In native bridge: ") + exception.what());
	}
}

void GoogleSignInProvider::Login(Success success, Failure failure) {
	if (!IsEnabled()) {
		constexpr const char* problem = "Google Sign-In is not available on this platform";
		logger->LogError(problem);
		return Answer(failure, problem);
	}
	if (isWaitingLoginResponse) {
		constexpr const char* problem = "Login already in progress";
		logger->LogWarning(problem);
		return Answer(failure, problem);
	}
	isWaitingLoginResponse = true;
	logger->LogDebug("Starting Google Sign-In process");
	nativeBridge->SignIn(WhileAlive(this,
							 [this, success](const PlayerInfoFromProvider& user) {
								 playerInfo = user;
								 isWaitingLoginResponse = false;
								 logger->LogDebug("Google Sign-In successful for user ID: " + user.id);
								 Answer(success, user);
							 }),
		WhileAlive(this, [this, failure](const std::string& problem) {
			isWaitingLoginResponse = false;
			logger->LogError("Google Sign-In failed: " + problem);
			Answer(failure, problem);
		}));
}

bool GoogleSignInProvider::Logout() {
	if (!IsEnabled() || !IsLogged()) {
		logger->LogWarning(IsEnabled() ? "Cannot logout: not signed in" : "Cannot logout: provider not available");
		return false;
	}
	logger->LogDebug("Signing out from Google Sign-In");
	nativeBridge->SignOut(WhileAlive(this,
							  [this] {
								  playerInfo.reset();
								  logger->LogDebug("Google Sign-In logout successful");
							  }),
		WhileAlive(this,
			[this](const std::string& problem) { logger->LogError("Google Sign-In logout failed: " + problem); }));
	return true;
}

std::string GoogleSignInProvider::GetProviderName() const {
	return ProviderTypes::ToCanonicalString(ProviderType::SignInWithGoogle);
}

} // namespace velmora
