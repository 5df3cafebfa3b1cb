#include "game/dungeons/screens/list/DungeonLevelCellView.h"

#include "velmora/platform/localization/Localizer.h"

namespace critters {

void DungeonLevelCellView::List(Members& m) {
	m("dungeonNameText", dungeonNameText)("dungeonImage", dungeonImage)("bossImage", bossImage);
	m("startButton", startButton)("colorMaterial", colorMaterial)("grayScaleMaterial", grayScaleMaterial);
	m("rewardCells", rewardCells)("lockedLayout", lockedLayout)("unlockLabel", unlockLabel)("walletView", walletView);
}

void DungeonLevelCellView::Setup(const std::string& dungeonNameKey, Provider dungeonPicture, Provider bossPicture,
	const std::vector<AdvancedImageCellData>& rewards) {
	Localizer::ApplyLocalization(dungeonNameText, dungeonNameKey);
	dungeonImage->SetProvider(std::move(dungeonPicture));
	bossImage->SetProvider(std::move(bossPicture));
	SetUnlocked(true);
	ShowRewards(rewards);
}

void DungeonLevelCellView::DisableLevel(const std::string& stage) {
	SetUnlocked(false);
	ShowRewards({});
	Localizer::ApplyLocalization(unlockLabel, "available_at_label", stage);
}

void DungeonLevelCellView::SetUnlocked(bool unlocked) {
	startButton->SetActive(unlocked);
	walletView->object().SetActive(unlocked);
	lockedLayout->SetActive(!unlocked);
	for (const auto& picture : {dungeonImage, bossImage})
		picture->SetLook(unlocked ? colorMaterial : grayScaleMaterial);
}

void DungeonLevelCellView::ShowRewards(const std::vector<AdvancedImageCellData>& rewards) {
	for (std::size_t i = 0; i < rewardCells.size(); ++i) {
		rewardCells[i]->object().SetActive(i < rewards.size());
		if (i < rewards.size()) rewardCells[i]->Setup(rewards[i]);
	}
}

} // namespace critters
