#pragma once

#include "game/training/screens/tabs/BaseUpgradeViewController.h"
#include "game/training/screens/tabs/RankEvolutionView.h"

namespace critters {

// The rank tab. A critter at the maximum level of its rank evolves for coins and one offering per star.
class RankEvolutionViewController final : public BaseUpgradeViewController {
public:
	RankEvolutionViewController(Ref<RankEvolutionView> view, UpgradeTabContext context)
		: BaseUpgradeViewController(view, std::move(context)), view(view) {}

	// Raised with true when the dex has gained an entry.
	IEventBinder<bool>& onUpgradeCompleted() { return upgradeCompleted; }

	void Present(Critter critter) override;
	void Unbind() override;
	bool CanSelectOffering(const UpgradeOffering& offering) override;
	void Select(const UpgradeOffering& offering) override;

private:
	NESTED_ENUM(ViewMode, Undefined, LowLevel, RankUpgrade, MaxRank);

	void OnCharacterUpdate();
	void RefreshUpgradeButton();
	void Upgrade() override;
	ViewMode fittingViewMode() const;
	std::int32_t neededOfferings() const;
	std::int64_t cost() const;

	const Ref<RankEvolutionView> view;
	ViewMode currentViewMode = ViewMode::Undefined;
	BindableEvent<bool> upgradeCompleted{true};
};

} // namespace critters
