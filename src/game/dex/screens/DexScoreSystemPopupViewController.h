/*
 * Once the popup has loaded, wires its close button and copies the dex score of five rarities from
 * the economy into the rows of the table.
 */
#pragma once

#include "game/data/Economy.h"
#include "game/dex/screens/DexScoreSystemPopupView.h"
#include "game/ui/popups/AnimatedPopupViewController.h"

namespace critters {

// Explains how the dex score is calculated.
class DexScoreSystemPopupViewController final : public AnimatedPopupViewController<DexScoreSystemPopupView> {
public:
	NAMED(DexScoreSystemPopupViewController);
	explicit DexScoreSystemPopupViewController(ViewControllerContext& context) : AnimatedPopupViewController(context) {}

private:
	Task<> OnLoadComplete(CancellationToken) override {
		using enum Rarity;
		disposables.Add(view->closeButton->clicked().Bind(this, &DexScoreSystemPopupViewController::Close));
		// SetRarityRowData throws for a rarity without a row, so a rarity added here needs a row
		// in the view first.
		for (const Rarity rarity : {Common, Uncommon, Rare, Epic, Legendary})
			view->SetRarityRowData(rarity, economy.GetDexScore(rarity));
		co_return;
	}
	Set currenciesToPresent() const override { return NoCurrencies; }

	const Economy& economy = Inject();
};

} // namespace critters
