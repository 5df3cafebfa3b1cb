#pragma once

#include "game/ui/controllers/IViewController.h"

namespace critters {

class UiButton;

// The boss button, as tutorials use it.
class IBossButtonViewController : public virtual IViewController {
public:
	virtual Ref<UiButton> bossButton() const = 0;
	// A blocked button is dimmed and starts no fight.
	virtual void BlockBossButton() = 0;
	virtual void UnlockBossButton() = 0;
};

} // namespace critters
