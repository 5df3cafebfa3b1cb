#pragma once

#include "velmora/platform/core/logging/IPlatformLogger.h"
#include "velmora/platform/crosspromo/popups/ICrossPromoActionDelegate.h"

namespace velmora {
class IPlayerJourneyInternal;
class IPopupsInternal;
} // namespace velmora

namespace velmora::CrossPromo {

// The default ICrossPromoActionDelegate: shows popups through the popup service and confirms actions through the player
// journey service. Both may be null; calls that need them then fail.
class CrossPromoActionDelegateAdapter : public Owned, public ICrossPromoActionDelegate {
public:
	CrossPromoActionDelegateAdapter(std::shared_ptr<IPopupsInternal> popups,
		const std::shared_ptr<IPlatformLogger>& logger, std::shared_ptr<IPlayerJourneyInternal> playerJourney);
	void Dispose() override;

	Task<bool> ShowPopup(std::string popupId) override;
	Task<bool> ConfirmAction(std::string actionId) override;

private:
	// Log the message and return the result.
	bool Succeed(const std::string& message) const;
	bool Fail(const std::string& message) const;
	bool RefuseAsDisposed(const std::string& message) const;

	std::shared_ptr<IPopupsInternal> popups;
	std::shared_ptr<IPlatformLogger> logger;
	std::shared_ptr<IPlayerJourneyInternal> playerJourney;
	CancellationSource lifetime;
};

} // namespace velmora::CrossPromo
