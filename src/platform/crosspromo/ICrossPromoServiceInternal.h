#pragma once

#include "platform/crosspromo/ICrossPromoService.h"

namespace Velmora {

class ICrossPromoActionDelegate;
class ICrossPromoEventSource;

// Cross-promotion as debug menus and the platform itself use it.
class ICrossPromoServiceInternal : public ICrossPromoService {
public:
	// Asks even while the player's tracking status is pending.
	virtual Task<Result<Installs>> FetchInstalls() = 0;
	// Has the service record an install of the promoted app, as if the player had followed the link.
	virtual Task<Result<DeepLinks::InstallEvent>> SimulateTargetInstallEvent(ClickLink clickLink) = 0;
	virtual Task<Result<DeepLinks::CrossPromoCampaign>> CreateCampaign(
		DeepLinks::CreateCrossPromoCampaignRequest request) = 0;
	virtual void ClearCache() = 0;
	// Disposes the source before.
	virtual void SetEventSource(std::shared_ptr<ICrossPromoEventSource> eventSource) = 0;
	virtual void SetActionDelegate(std::shared_ptr<ICrossPromoActionDelegate> actionDelegate) = 0;
};

} // namespace Velmora
