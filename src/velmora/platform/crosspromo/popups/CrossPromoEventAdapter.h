#pragma once

#include "velmora/base/events/Disposables.h"
#include "velmora/platform/core/logging/IPlatformLogger.h"
#include "velmora/platform/crosspromo/popups/ICrossPromoEventSource.h"
#include "velmora/platform/journeys/IPlayerJourney.h"

namespace velmora {
class IPopups;
}

namespace velmora::CrossPromo {

// The default ICrossPromoEventSource: turns rewards of player journeys into triggers, and forwards the popup service's
// events. Both services may be null.
class CrossPromoEventAdapter : public Owned, public ICrossPromoEventSource {
public:
	CrossPromoEventAdapter(
		IPlayerJourney* playerJourney, IPopups* popups, const std::shared_ptr<IPlatformLogger>& logger);
	void Dispose() override { disposables.Dispose(); }

	IEventBinder<CrossPromoTrigger>& onCrossPromoTriggered() override { return triggered; }
	IEventBinder<std::string>& onPopupDelivered() override { return popupDelivered; }
	IEventBinder<std::string>& onPopupClicked() override { return popupClicked; }

private:
	void OnActionTriggered(const PlayerJourney::PlayerJourneyAction& action);
	std::optional<CrossPromoTrigger> DeserializeCrossPromoAction(
		const PlayerJourney::PlayerJourneyAction& action) const;

	std::shared_ptr<IPlatformLogger> logger;
	BindableEvent<CrossPromoTrigger> triggered{true};
	BindableEvent<std::string> popupDelivered{true};
	BindableEvent<std::string> popupClicked{true};
	Disposables disposables;
};

} // namespace velmora::CrossPromo
