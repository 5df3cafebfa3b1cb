#pragma once

#include "game/rules/Rarity.h"
#include "game/ui/popups/BaseAnimatedPopupView.h"
#include "game/ui/widgets/UiButton.h"

namespace critters {

// One row of the table: what a critter of this rarity adds to the dex score when it is caught and when it is evolved.
class DexLeaderboardInfoRow final : public Component {
public:
	Ref<Image> rarityPill;
	Ref<Label> rarityLabel;
	Ref<Label> basicScoreLabel;
	Ref<Label> evolutionScoreLabel;

	void List(Members& m) override;
};

// The table that explains the dex score, with one row for each rarity.
class DexScoreSystemPopupView final : public BaseAnimatedPopupView {
public:
	Ref<UiButton> closeButton;

	// Throws ArgumentException for a rarity without a row.
	void SetRarityRowData(Rarity rarity, std::int64_t dexScore);

	void List(Members& m) override;

private:
	DexLeaderboardInfoRow& RowOf(Rarity rarity) const;

	Ref<DexLeaderboardInfoRow> commonRow;
	Ref<DexLeaderboardInfoRow> uncommonRow;
	Ref<DexLeaderboardInfoRow> rareRow;
	Ref<DexLeaderboardInfoRow> epicRow;
	Ref<DexLeaderboardInfoRow> legendaryRow;
};

} // namespace critters
