#pragma once

#include "game/requests/BaseService.h"
#include "game/rules/IInitializableFeature.h"
#include "velmora/engine/injection/Container.h"

namespace critters {

class PlatformAuthenticationHandler;
class PopupFactory;

// Tells the player once when something has happened to the cloud copy of the game: when the game of another device was
// found there, and when this device cannot reach it any more.
class CloudNotices : public BaseService, public IInitializableFeature {
public:
	CloudNotices(ServiceContext& context, std::shared_ptr<PlatformAuthenticationHandler> authenticationHandler,
		Lazy<PopupFactory> popupFactory)
		: BaseService("CloudNotices", context),
		  authenticationHandler(std::move(authenticationHandler)),
		  popupFactory(popupFactory) {}

	void Initialize() override;

private:
	void TellOfLostAccount();
	// Waits until the player can read it.
	Task<> Show(const char* title, const char* text, std::function<void()> onShown);

	const std::shared_ptr<PlatformAuthenticationHandler> authenticationHandler;
	const Lazy<PopupFactory> popupFactory;
	bool isTellingOfLostAccount = false;
};

} // namespace critters
