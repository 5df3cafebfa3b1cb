#pragma once

#include "velmora/platform/crosspromo/ICrossPromoService.h"

namespace velmora {

class ICrossPromoActionDelegate;
class ICrossPromoEventSource;

// Additional functions for the platform's own services and debug menus.
class ICrossPromoServiceInternal : public ICrossPromoService {
public:
	// Unlike the automatic updates, does not wait for the player's tracking status.
	virtual Task<Result<Installs>> FetchInstalls() = 0;
	// Makes the service record an install of the promoted app, for tests.
	virtual Task<Result<DeepLinks::InstallEvent>> SimulateTargetInstallEvent(ClickLink clickLink) = 0;
	virtual Task<Result<DeepLinks::CrossPromoCampaign>> CreateCampaign(
		DeepLinks::CreateCrossPromoCampaignRequest request) = 0;
	virtual void ClearCache() = 0;
	// Disposes the previous source.
	virtual void SetEventSource(std::shared_ptr<ICrossPromoEventSource> eventSource) = 0;
	virtual void SetActionDelegate(std::shared_ptr<ICrossPromoActionDelegate> actionDelegate) = 0;
};

} // namespace velmora
