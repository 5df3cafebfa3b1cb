#pragma once

#include "game/requests/BaseService.h"
#include "game/rules/IInitializableFeature.h"
#include "velmora/engine/injection/Container.h"

#include <set>
#include <string_view>

namespace critters {

class DataPersistenceService;
class PlatformAuthenticationHandler;
class PopupFactory;

// Tells the player when another game has taken the place of the one that was played, or when this device cannot reach
// or read its cloud copy any more. Each counts as told when the popup is closed, so it comes again after a game that
// ended before.
class CloudNotices : public BaseService, public IInitializableFeature {
public:
	CloudNotices(ServiceContext& context, DataPersistenceService& dataService,
		std::shared_ptr<PlatformAuthenticationHandler> authenticationHandler, Lazy<PopupFactory> popupFactory)
		: BaseService("CloudNotices", context),
		  dataService(dataService),
		  authenticationHandler(std::move(authenticationHandler)),
		  popupFactory(popupFactory) {}

	void Initialize() override;

private:
	void TellOfOtherGame();
	void TellOfLostAccount();
	Task<> TellOfNewerVersion();
	// Waits until the player can read it. What would be told again meanwhile is told once.
	Task<> Show(const char* title, const char* text, std::function<void()> onClosed);

	DataPersistenceService& dataService;
	const std::shared_ptr<PlatformAuthenticationHandler> authenticationHandler;
	const Lazy<PopupFactory> popupFactory;
	std::set<std::string_view> shown; // titles of those that were not closed yet
};

} // namespace critters
