#pragma once

#include "game/campaign/screens/progress/AreaProgressViewController.h"

namespace critters {

// The progress bar for AutoBossDefaultGameFlowController. As there is no boss button to replace it, it fills completely
// and stays for a moment before it hides.
class AutoBossAreaProgressViewController final : public AreaProgressViewController {
public:
	using AreaProgressViewController::AreaProgressViewController;

	std::string viewAddress() const override { return "AutoBossAreaProgressView"; }

private:
	void OnProgressChange(std::int32_t progress) override { Advance(progress).Forget(); }
	Task<> Advance(std::int32_t progress);
};

} // namespace critters
