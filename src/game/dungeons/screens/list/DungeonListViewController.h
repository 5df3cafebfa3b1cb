#pragma once

#include "game/campaign/AreasManager.h"
#include "game/dungeons/DungeonConfig.h"
#include "game/dungeons/DungeonService.h"
#include "game/dungeons/DungeonsRepository.h"
#include "game/dungeons/IDungeonReader.h"
#include "game/dungeons/screens/list/DungeonLevelCellView.h"
#include "game/dungeons/screens/list/DungeonListView.h"
#include "game/dungeons/screens/list/DungeonPartySelectionController.h"
#include "game/ui/cells/AdvancedImageCellData.h"
#include "game/ui/popups/AnimatedPopupViewController.h"
#include "game/ui/wallet/WalletView.h"
#include "game/ui/wallet/WalletViewController.h"
#include "game/ui/widgets/UiButton.h"
#include "game/wallet/ItemType.h"
#include "velmora/base/collections/OrderedMap.h"
#include "velmora/engine/tasks/Task.h"
#include "velmora/engine/ui/RowView.h"
#include "velmora/engine/ui/Scroller.h"

namespace critters {

// Runs the dungeon screen: lists the dungeons with the player's tickets for each. After a run, it also shows the
// outcome.
class DungeonListViewController final : public AnimatedPopupViewController<DungeonListView>, public IRowSource {
public:
	NAMED(DungeonListViewController);
	explicit DungeonListViewController(ViewControllerContext& context) : AnimatedPopupViewController(context) {}

	// Null while the first dungeon's card is not visible.
	Ref<UiButton> GetFirstDungeonButton() const;

	int RowCount(Scroller& scroller) override;
	float RowHeight(Scroller& scroller, int index) override;
	RowView& ViewOf(Scroller& scroller, int index) override;

private:
	Task<> OnLoadComplete(CancellationToken cancellation) override;
	void OnDispose() override;
	Set currenciesToPresent() const override { return HardCurrencyOnly; }

	void PresentResultOfLastRun();
	void FillCell(DungeonLevelCellView& cell, const std::shared_ptr<DungeonConfig>& dungeon);
	std::vector<AdvancedImageCellData> RewardPreviewOf(const DungeonConfig& dungeon);
	Task<> ShowTickets(std::shared_ptr<WalletViewController> wallet, Ref<WalletView> walletView, ItemType ticket);

	IDungeonReader& dungeonCache = Inject();
	const DungeonsRepository& dungeonsRepository = Inject();
	const AreasManager& areasManager = Inject();
	DungeonService& dungeonService = Inject();
	std::shared_ptr<DungeonPartySelectionController> partySelectionController;
	OrderedMap<const DungeonLevelCellView*, std::shared_ptr<WalletViewController>> cellWallets;
};

} // namespace critters
