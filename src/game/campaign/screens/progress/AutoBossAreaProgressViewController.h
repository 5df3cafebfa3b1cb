#pragma once

#include "game/campaign/screens/progress/AreaProgressViewController.h"

// The progress bar for a flow that challenges bosses by itself. No button takes its place, so it fills to the end and
// lingers before it hides.
class AutoBossAreaProgressViewController final : public AreaProgressViewController {
public:
	using AreaProgressViewController::AreaProgressViewController;

	std::string viewAddress() const override { return "AutoBossAreaProgressView"; }

private:
	void OnProgressChange(std::int32_t progress) override { Advance(progress).Forget(); }
	Task<> Advance(std::int32_t progress);
};
