#pragma once

#include "game/icons/IAsyncSpriteProvider.h"
#include "game/ui/cells/AdvancedImageCell.h"
#include "game/ui/cells/AdvancedImageCellData.h"
#include "game/ui/wallet/WalletView.h"
#include "game/ui/widgets/AsyncImage.h"
#include "game/ui/widgets/UiButton.h"
#include "velmora/base/records/Members.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/scene/ReferenceDescriptor.h"
#include "velmora/engine/text/Label.h"
#include "velmora/engine/ui/RowView.h"

namespace critters {

// The card of a dungeon: its entrance, its boss, and either the rewards with a start button or the stage that unlocks
// it.
class DungeonLevelCellView final : public RowView {
public:
	using Provider = std::shared_ptr<IAsyncSpriteProvider>;

	Ref<UiButton> startButton;
	Ref<WalletView> walletView;

	void Setup(const std::string& dungeonNameKey, Provider dungeonPicture, Provider bossPicture,
		const std::vector<AdvancedImageCellData>& rewards);
	// Shows the dungeon as locked, with the name of the stage that unlocks it.
	void DisableLevel(const std::string& stage);
	IEventBinder<>& onStartButtonClicked() { return startButton->clicked(); }
	void DisposeEvents() { startButton->RemoveAllListeners(); }

	void List(Members& m) override;

private:
	void SetUnlocked(bool unlocked);
	void ShowRewards(const std::vector<AdvancedImageCellData>& rewards);

	Ref<Label> dungeonNameText;
	Ref<AsyncImage> dungeonImage;
	Ref<AsyncImage> bossImage;
	Look colorMaterial = Look::Normal;
	Look grayScaleMaterial = Look::Greyscale;
	std::vector<Ref<AdvancedImageCell>> rewardCells;
	Ref<Object> lockedLayout;
	Ref<Label> unlockLabel;
};

} // namespace critters
