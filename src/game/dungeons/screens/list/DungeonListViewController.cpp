#include "game/dungeons/screens/list/DungeonListViewController.h"

#include "game/shell/menu/StageName.h"
#include "game/ui/cells/LootCellData.h"
#include "game/ui/controllers/IconCacheProvider.h"
#include "game/ui/controllers/ViewControllerFactory.h"
#include "game/ui/popups/PopupFactory.h"

namespace critters {

namespace {
constexpr float CellHeight = 470;
}

Task<> DungeonListViewController::OnLoadComplete(CancellationToken) {
	partySelectionController = Own(resolver.Create<DungeonPartySelectionController>());
	view->scroller->SetSource(SharedFrom(this));
	view->scroller->Reload();
	PresentResultOfLastRun();
	co_return;
}

void DungeonListViewController::OnDispose() {
	if (view) view->scroller->SetSource({});
	for (const auto& [cell, wallet] : std::exchange(cellWallets, {})) wallet->Dispose();
}

void DungeonListViewController::PresentResultOfLastRun() {
	if (dungeonCache.result() == DungeonResult::Defeat) popupFactory.CreateDungeonDefeat();
	if (dungeonCache.result() != DungeonResult::Victory) return;
	if (const auto rewards = dungeonService.ClaimDungeonVictory()) popupFactory.CreateDungeonVictory(*rewards);
}

Ref<UiButton> DungeonListViewController::GetFirstDungeonButton() const {
	const auto* cell = view ? dynamic_cast<DungeonLevelCellView*>(view->scroller->ViewAt(0)) : nullptr;
	return cell ? cell->startButton : nullptr;
}

int DungeonListViewController::RowCount(Scroller&) {
	return static_cast<int>(dungeonsRepository.dungeonConfigs.size()) + 1;
}

float DungeonListViewController::RowHeight(Scroller&, int) { return CellHeight; }

RowView& DungeonListViewController::ViewOf(Scroller& scroller, int index) {
	if (index == RowCount(scroller) - 1) return scroller.TakeView(*view->comingSoonCellTemplate);
	auto& cell = static_cast<DungeonLevelCellView&>(scroller.TakeView(*view->dungeonCellTemplate));
	FillCell(cell, dungeonsRepository.dungeonConfigs[index]);
	return cell;
}

void DungeonListViewController::FillCell(DungeonLevelCellView& cell, const std::shared_ptr<DungeonConfig>& dungeon) {
	if (const auto earlier = cellWallets.ValueOr(&cell, nullptr)) earlier->Dispose();
	cellWallets.Remove(&cell);
	cell.DisposeEvents();
	cell.Setup(dungeon->name, iconCacheProvider().GetIcon(dungeon->cardBackgroundAddress),
		iconCacheProvider().GetIcon(dungeon->bossImageAddress), RewardPreviewOf(*dungeon));
	if (!dungeonCache.GetDungeonProgress(dungeon->id))
		return cell.DisableLevel(UnbrokenStageName(areasManager, dungeon->unlockAreaIndex));

	const auto wallet = viewControllerFactory.CreateWallet({dungeon->entryFeeType}, WalletType::Overlay);
	cellWallets.Set(&cell, wallet);
	ShowTickets(wallet, cell.walletView, dungeon->entryFeeType).Forget();
	cell.onStartButtonClicked().Bind(this, [this, dungeon] { partySelectionController->ShowDungeon(dungeon); });
}

Task<> DungeonListViewController::ShowTickets(
	std::shared_ptr<WalletViewController> wallet, Ref<WalletView> walletView, ItemType ticket) {
	co_await wallet->LoadWithView(walletView, disposeToken(), false);
	if (wallet->disposed()) co_return;
	wallet->DisableMotion();
	wallet->ShowCurrencies({ticket});
}

std::vector<AdvancedImageCellData> DungeonListViewController::RewardPreviewOf(const DungeonConfig& dungeon) {
	IconCacheProvider& icons = iconCacheProvider();
	std::vector<AdvancedImageCellData> rewards;
	if (dungeon.showEquipmentReward) rewards.push_back({.spriteProvider = icons.GetChestIcon()});
	if (dungeon.showCharmsReward) rewards.push_back(LootCellData(ItemType::TamingCharm, {}, icons));
	if (dungeon.showXpReward) rewards.push_back(LootCellData(ItemType::Xp, {}, icons));
	if (dungeon.showCoinsReward) rewards.push_back(LootCellData(ItemType::SoftCurrency, {}, icons));
	return rewards;
}

} // namespace critters
