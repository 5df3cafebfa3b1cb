#pragma once

#include "platform/core/logging/IPlatformLogger.h"
#include "platform/crosspromo/popups/ICrossPromoActionDelegate.h"

namespace Velmora {
class IPlayerJourneyInternal;
class IPopupsInternal;
} // namespace Velmora

namespace Velmora::CrossPromo {

// The platform's action delegate: it shows through the popup engine and confirms through the journey service. Either
// may be null; what needs it then fails.
class CrossPromoActionDelegateAdapter : public Owned, public ICrossPromoActionDelegate {
public:
	CrossPromoActionDelegateAdapter(std::shared_ptr<IPopupsInternal> popups,
		const std::shared_ptr<IPlatformLogger>& logger, std::shared_ptr<IPlayerJourneyInternal> playerJourney);
	void Dispose() override;

	Task<bool> ShowPopup(std::string popupId) override;
	Task<bool> ConfirmAction(std::string actionId) override;

private:
	// Each logs its message and gives the outcome.
	bool Succeed(const std::string& message) const;
	bool Fail(const std::string& message) const;
	bool RefuseAsDisposed(const std::string& message) const;

	std::shared_ptr<IPopupsInternal> popups;
	std::shared_ptr<IPlatformLogger> logger;
	std::shared_ptr<IPlayerJourneyInternal> playerJourney;
	bool isDisposed = false;
};

} // namespace Velmora::CrossPromo
