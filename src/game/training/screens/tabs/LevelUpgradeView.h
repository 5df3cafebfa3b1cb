#pragma once

#include "game/training/screens/tabs/BaseUpgradeView.h"

#include <span>

namespace critters {

class UpgradeXpBar;

// The panel of the level tab. It previews the level and experience that the offerings provide.
class LevelUpgradeView final : public BaseUpgradeView {
public:
	// Shows that the critter has reached the maximum level of its rank.
	void SetMaxLevel(bool canRankUp);
	void UpdateXpBar(std::uint8_t targetLevel, std::int64_t targetXp, std::int64_t targetMaxXp);
	void LockSlots(std::span<const bool> lockedSlots);

	void List(Members& m) override;

private:
	Ref<Label> fromLevelText;
	Ref<Label> toLevelText;
	Ref<Label> levelUpgradeText;
	Ref<UpgradeXpBar> xpBar;
	std::vector<Ref<Object>> disableOnMaxLevel;
};

} // namespace critters
