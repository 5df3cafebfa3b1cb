/*
 * Fills the popup that explains how many points each rarity gives. Every rarity from Common to
 * Legendary has a row of its own, and SetRarityRowData sets the color, name and scores of one row
 * per call.
 */
#include "game/dex/screens/DexScoreSystemPopupView.h"

#include "velmora/base/text/Format.h"
#include "velmora/engine/picture/Image.h"
#include "velmora/engine/text/Label.h"
#include "velmora/platform/localization/Localizer.h"

namespace critters {

void DexLeaderboardInfoRow::List(Members& m) {
	m("rarityPill", rarityPill)("rarityLabel", rarityLabel);
	m("basicScoreLabel", basicScoreLabel)("evolutionScoreLabel", evolutionScoreLabel);
}

void DexScoreSystemPopupView::List(Members& m) {
	BaseAnimatedPopupView::List(m);
	m("closeButton", closeButton)("commonRow", commonRow)("uncommonRow", uncommonRow)("rareRow", rareRow);
	m("epicRow", epicRow)("legendaryRow", legendaryRow);
}

void DexScoreSystemPopupView::SetRarityRowData(Rarity rarity, std::int64_t dexScore) {
	// The row is looked up first, so an unknown rarity throws before any label is changed.
	DexLeaderboardInfoRow& row = RowOf(rarity);
	row.rarityPill->SetTint(ToColor(rarity));
	Localizer::ApplyLocalization(row.rarityLabel, ToLocalizationKey(rarity));
	// A score of 100 is shown as +100.
	row.basicScoreLabel->SetText(Format("+{0}", dexScore));
	row.evolutionScoreLabel->SetText(Format("+{0}", dexScore));
}

// Returns the row itself, so changes made through the reference appear in the popup.
DexLeaderboardInfoRow& DexScoreSystemPopupView::RowOf(Rarity rarity) const {
	switch (rarity) {
	case Rarity::Common: return *commonRow;
	case Rarity::Uncommon: return *uncommonRow;
	case Rarity::Rare: return *rareRow;
	case Rarity::Epic: return *epicRow;
	case Rarity::Legendary: return *legendaryRow;
	default: throw ArgumentException("rarity is out of range");
	}
}

} // namespace critters
