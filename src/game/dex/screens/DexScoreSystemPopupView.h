#pragma once

#include "game/rules/Rarity.h"
#include "game/ui/popups/BaseAnimatedPopupView.h"
#include "game/ui/widgets/UiButton.h"

// What a critter of one rarity adds to the dex's score, caught and evolved.
class DexLeaderboardInfoRow final : public Component {
public:
	Ref<Image> rarityPill;
	Ref<Label> rarityLabel;
	Ref<Label> basicScoreLabel;
	Ref<Label> evolutionScoreLabel;

	void List(Members& m) override;
};

// The table of these rows.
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
