#include "velmora/platform/account/providers/GoogleSignInNativeBridge.h"

#include "velmora/platform/account/providers/GoogleSignInAndroidBridge.h"
#include "velmora/platform/core/Result.h"
#include "velmora/platform/core/identity/JWTHelper.h"
#include "velmora/platform/core/logging/IPlatformLogger.h"

namespace velmora {

GoogleSignInNativeBridge::GoogleSignInNativeBridge(std::shared_ptr<IPlatformLogger> logger)
	: logger(std::move(logger)), platformBridge(std::make_shared<GoogleSignInAndroidBridge>(this->logger)) {}

void GoogleSignInNativeBridge::SignIn(SignInSuccess success, Failure failure) {
	platformBridge->SignIn(
		[success, logger = logger](PlayerInfoFromProvider user) {
			const auto claims = user.token.empty() ? std::nullopt : JWTHelper(logger).DecodePayload(user.token);
			const JsonValue* subject = claims ? claims->Find("sub") : nullptr;
			if (subject && !subject->IsNull()) user.id = TextOf(*subject);
			Answer(success, user);
		},
		std::move(failure));
}

} // namespace velmora
