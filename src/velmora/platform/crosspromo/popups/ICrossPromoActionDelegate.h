#pragma once

#include "velmora/base/Owned.h"
#include "velmora/engine/tasks/Task.h"

namespace velmora {

// Shows popups and confirms actions for cross-promotion. Both functions return whether they succeeded. ShowPopup does
// so when the player sees the popup, since its action is confirmed next. Games may supply their own.
class ICrossPromoActionDelegate : public IDisposable {
public:
	virtual Task<bool> ShowPopup(std::string popupId) = 0;
	virtual Task<bool> ConfirmAction(std::string actionId) = 0;
};

} // namespace velmora
