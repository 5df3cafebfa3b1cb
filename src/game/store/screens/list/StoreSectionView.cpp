#include "game/store/screens/list/StoreSectionView.h"

#include "game/logging/AppLogger.h"
#include "game/rules/AppDateTime.h"

namespace critters {

void StoreSectionView::List(Members& m) {
	StoreSectionBoard::List(m);
	m("walletParent", walletParent)("shopCellSingleItemTemplate", shopCellSingleItemTemplate);
	m("shopCell3ItemTemplate", shopCell3ItemTemplate)("shopCellMultipleItemsTemplate", shopCellMultipleItemsTemplate);
}

void StoreSectionView::SetupSection(const StoreSectionInfo& info, const Products& products,
	StoreSectionCallbacks newCallbacks, std::int64_t refreshCost) {
	section = info.section;
	callbacks = std::move(newCallbacks);
	SetupBoard(info, refreshCost);
	onRefreshPressed().Bind(this, [this] { callbacks.onRefresh(section); });
	RefreshSection(products);
}

void StoreSectionView::RefreshSection(const Products& newProducts) {
	for (const auto& cell : std::exchange(shopCellItems, {})) cell->object().Destroy();
	for (const ProductPresentationArgs& product : newProducts) CreateShopCell(product);
}

void StoreSectionView::CreateShopCell(const ProductPresentationArgs& productArgs) {
	const std::size_t rewards = productArgs.rewards.size();
	if (rewards == 0) return AppLogger::Error("Shop item data has no rewards");
	const TemplateRef& source = rewards == 1 ? shopCellSingleItemTemplate
		: rewards <= 3                       ? shopCell3ItemTemplate
											 : shopCellMultipleItemsTemplate;

	const Ref<StoreCellItemView> cell = source.Instantiate(&contentParent()).Find<StoreCellItemView>();
	cell->object().SetName(productArgs.product->productId());
	cell->SetCellData(productArgs, std::bind_front(callbacks.onBuy, cell), std::bind_front(callbacks.onUnlock, cell));
	shopCellItems.push_back(cell);
	if (productArgs.product->nextClaimDate() > AppDateTime::UtcNow()) callbacks.scheduleRefresh(cell);
}

void StoreSectionView::RefreshShopSection() {
	for (const auto& cell : shopCellItems) cell->LayoutCell();
}

void StoreSectionView::SetFinishTime(std::optional<DateTime> time) {
	finishTime = time;
	UpdateTimer(time ? std::optional(*time - AppDateTime::UtcNow()) : std::nullopt);
}

void StoreSectionView::OnUpdate() {
	if (!finishTime || !ticker.Tick()) return;
	const DateTime now = AppDateTime::UtcNow();
	UpdateTimer(*finishTime - now);
	if (now > *finishTime) callbacks.onExpired(section);
}

} // namespace critters
