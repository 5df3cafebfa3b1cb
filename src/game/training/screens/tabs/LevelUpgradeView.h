#pragma once

#include "game/training/screens/tabs/BaseUpgradeView.h"

#include <span>

class UpgradeXpBar;

// The panel of the level tab: the level and experience that the offerings would bring.
class LevelUpgradeView final : public BaseUpgradeView {
public:
	// Nothing more can be gained at this rank.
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
