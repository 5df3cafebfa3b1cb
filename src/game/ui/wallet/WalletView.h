#pragma once

#include "game/ui/wallet/WalletCell.h"
#include "game/wallet/PopupCurrencies.h"

namespace critters {

// A row or column with a cell for each currency. PresentCurrencies selects which cells are shown.
class WalletView : public Component {
public:
	Ref<WalletCell> cellTemplate;
	Ref<Object> cellsParent; // its layout group takes the scale of cells into account

	// Adds a cell for the currency, or resets the existing one.
	void Setup(ItemType currencyType, std::shared_ptr<IAsyncSpriteProvider> sprite, const WalletAmount& amount);
	void PresentCurrencies(const PopupCurrencies::Set& currenciesToPresent);
	void UpdateCurrencyAmount(ItemType currencyType, const WalletAmount& amount);
	// The position of the currency's icon, also while the cell is hidden. Zero without a cell.
	Vector3 UIPosition(ItemType currencyType) const;
	void DisableMotion();
	// Null when there is no cell for the currency.
	Ref<WalletCell> CellOf(ItemType currencyType) const;

	void List(Members& m) override;

private:
	std::map<ItemType, Ref<WalletCell>> cells;
};

} // namespace critters
