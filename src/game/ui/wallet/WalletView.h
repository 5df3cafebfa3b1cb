#pragma once

#include "game/ui/wallet/WalletCell.h"
#include "game/wallet/PopupCurrencies.h"

// A row or column with one cell for each currency, of which only some are shown.
class WalletView : public Component {
public:
	Ref<WalletCell> cellTemplate;
	Ref<Object> cellsParent; // has a layout group in which scale counts

	// Adds the currency's cell, or sets it up anew.
	void Setup(ItemType currencyType, std::shared_ptr<IAsyncSpriteProvider> sprite, const WalletAmount& amount);
	void PresentCurrencies(const PopupCurrencies::Set& currenciesToPresent);
	void UpdateCurrencyAmount(ItemType currencyType, const WalletAmount& amount);
	// Of the icon, also while the cell is hidden. Zero without a cell.
	Vector3 UIPosition(ItemType currencyType) const;
	void DisableMotion();
	// Null when there is none.
	Ref<WalletCell> CellOf(ItemType currencyType) const;

	void List(Members& m) override;

private:
	std::map<ItemType, Ref<WalletCell>> cells;
};
