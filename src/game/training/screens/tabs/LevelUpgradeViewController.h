#pragma once

#include "game/training/screens/tabs/BaseUpgradeViewController.h"
#include "game/training/screens/tabs/LevelUpgradeView.h"

namespace critters {

// The level tab, on which critters and consumables are converted into experience. It accepts offerings until the
// critter would reach the maximum level of its rank.
class LevelUpgradeViewController final : public BaseUpgradeViewController {
public:
	struct Result {
		std::int64_t sacrificeXp = 0;
		bool levelIncreased = false;

		bool operator==(const Result&) const = default;
	};

	LevelUpgradeViewController(Ref<LevelUpgradeView> view, UpgradeTabContext context)
		: BaseUpgradeViewController(view, std::move(context)), view(view) {}

	IEventBinder<Result>& onUpgradeCompleted() { return upgradeCompleted; }

	void Present(Critter critter) override;
	void Unbind() override;
	bool CanSelectOffering(const UpgradeOffering& offering) override;
	void Select(const UpgradeOffering& offering) override;

private:
	void UpdateData();
	void Upgrade() override;
	// The maximum level of the critter's rank, or the level cap of a tutorial if that is lower.
	std::uint8_t highestLevel() const;
	bool isAtMaxLevel() const;

	const Ref<LevelUpgradeView> view;
	bool cantAddOffering = false;
	std::int64_t currentCost = 0;
	std::uint8_t expectedLevel = 0;
	BindableEvent<Result> upgradeCompleted{true};
};

} // namespace critters
