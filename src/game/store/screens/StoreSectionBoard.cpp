/*
 * Dresses the panel that a store section view builds on. SetupBoard applies a StoreSectionInfo to
 * the grid, title and tints, and it ends with the timer switched off, so a finish time has to be
 * passed to UpdateTimer after it, not before.
 */
#include "game/store/screens/StoreSectionBoard.h"

#include "game/store/screens/Countdown.h"
#include "velmora/engine/scene/Object.h"

namespace critters {

namespace {

constexpr Vector2 LargeCellSize{964, 580};
constexpr int SmallCellsPerRow = 3;

// Moves each channel 55% of the way to white: 0.2 becomes 0.2 + 0.8 * 0.55 = 0.64, and 1 stays 1.
Color Lighten(const Color& color) {
	constexpr float Whiteness = 0.55f;
	return {std::lerp(color.red, 1.0f, Whiteness), std::lerp(color.green, 1.0f, Whiteness),
		std::lerp(color.blue, 1.0f, Whiteness)};
}

} // namespace

void StoreSectionBoard::List(Members& m) {
	m("sectionBannerImage", sectionBannerImage)("sectionBodyImage", sectionBodyImage);
	m("sectionTitleText", sectionTitleText)("timerHolder", timerHolder)("timerText", timerText);
	m("refreshCostText", refreshCostText)("refreshButton", refreshButton);
	m("shopCellGrid", shopCellGrid)("smallCellSize", smallCellSize);
}

void StoreSectionBoard::SetupBoard(const StoreSectionInfo& info, std::int64_t refreshCost) {
	const bool isLarge = info.layout == CellLayout::Large;
	shopCellGrid->cell = isLarge ? LargeCellSize : smallCellSize;
	shopCellGrid->columns = isLarge ? 1 : SmallCellsPerRow;
	// The cell size and column count were assigned directly, so the grid has to be told that its
	// measure is out of date.
	shopCellGrid->InvalidateMeasure();

	object().SetName(NameOf(info.section));
	Localizer::ApplyLocalization(sectionTitleText, Localizer::Localize(info.sectionKey).ToTitleCase());
	sectionBannerImage->SetTint(info.sectionColor);
	sectionBodyImage->SetTint(Lighten(info.sectionColor));
	refreshCostText->SetText(std::to_string(refreshCost));
	UpdateTimer(std::nullopt);
}

void StoreSectionBoard::UpdateTimer(std::optional<TimeSpan> timeUntilExpiration) {
	// Without a time, the label keeps its last text and only the holder is switched off.
	timerHolder->SetActive(timeUntilExpiration.has_value());
	if (timeUntilExpiration) timerText->SetText(EndsInText(*timeUntilExpiration));
}

} // namespace critters
