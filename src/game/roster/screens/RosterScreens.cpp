#include "engine/scene/ComponentTypes.h"
#include "game/roster/screens/IncreaseRosterButtonViewController.h"
#include "game/ui/controllers/ViewControllerFactory.h"

void RegisterRosterScreens() {}

std::shared_ptr<IncreaseRosterButtonViewController> ViewControllerFactory::CreateIncreaseRosterButton(
	Ref<IncreaseRosterButtonView> view) {
	return Create<IncreaseRosterButtonViewController>(view);
}
