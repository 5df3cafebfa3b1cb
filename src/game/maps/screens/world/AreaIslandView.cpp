/*
 * Shows one island and its state on the world map. Setup copies the data, fills the picture,
 * banner and critter cells, and then ApplyState chooses which parts are visible. The outline of a
 * selected island waits for its picture, through a subscription that is dropped whenever the state
 * is applied again, the island is unselected or the view is destroyed.
 */
#include "game/maps/screens/world/AreaIslandView.h"

#include "game/maps/screens/FillCells.h"
#include "game/maps/screens/LocalizeOrKeep.h"
#include "game/rules/Colors.h"
#include "velmora/engine/picture/Sprite.h"
#include "velmora/platform/localization/Localizer.h"

namespace critters {

void AreaIslandView::List(Members& m) {
	m("contentParent", contentParent)("island", island)("islandBack", islandBack);
	m("islandBlackOutline", islandBlackOutline)("islandButton", islandButton)("selectedText", selectedText);
	m("banner", banner)("bannerText", bannerText)("bannerSprite", bannerSprite)("bannerSpriteBG", bannerSpriteBG);
	m("bannerLockedIcon", bannerLockedIcon)("bannerCheckIcon", bannerCheckIcon);
	m("cellsParent", cellsParent)("lockedCell", lockedCell)("cellTemplate", cellTemplate);
	m("grayscaleMaterial", grayscaleMaterial)("defaultMaterial", defaultMaterial);
}

void AreaIslandView::OnCreated() {
	// Taps on the transparent parts of the picture don't count as taps on the island.
	island->SetTouchesOpaqueOnly(true);
	// The index is read at the time of the tap, so it fits the data of the latest Setup.
	islandButton->clicked().Bind(this, [this] { onIslandSelected.Trigger(islandData.index); });
}

void AreaIslandView::MoveBy(Vector2 offset) {
	contentParent->SetAnchoredPosition(contentParent->anchoredPosition() + offset);
	const Vector2 cells = cellsParent->anchoredPosition();
	// Keeps the distance of the cells but gives it the sign opposite to the island's position.
	// With the island at x = 120, cells at 80 move to -80, and with the island at -120 they are at
	// 80.
	cellsParent->SetAnchoredPosition({std::copysign(cells.x, -contentParent->anchoredPosition().x), cells.y});
}

void AreaIslandView::Setup(const IslandData& data) {
	islandData = data;
	// The back and the outline use the same picture as the island, so their shapes match.
	for (const auto& layer : {island, islandBack, islandBlackOutline}) layer->SetProvider(data.islandSpriteProvider);
	island->SetTint(data.islandTint);
	SetupBanner();
	SetupCells();
	ApplyState();
}

void AreaIslandView::SetupBanner() {
	for (const auto& part : banner) part->SetTint(islandData.bannerColor);
	bannerCheckIcon->SetActive(islandData.isCompleted);
	// Without a banner picture its background would be an empty patch, so it is hidden.
	bannerSpriteBG->object().SetActive(islandData.bannerSpriteProvider != nullptr);
	bannerSpriteBG->SetTint(islandData.bannerSpriteBGColor);
	bannerSprite->SetProvider(islandData.bannerSpriteProvider);
	Localizer::ApplyLocalization(bannerText, LocalizeOrKeep(islandData.bannerText));
}

void AreaIslandView::SetupCells() {
	const auto& critters = islandData.cells;
	// Nothing is done while filling, because the loop below gives each cell its data.
	FillCells(cellInstances, critters.size(), cellTemplate, cellsParent->object(), [](SimpleImageCell&, int) {});
	for (std::size_t i = 0; i < critters.size(); ++i) {
		cellInstances[i]->Setup(
			critters[i].spriteProvider, critters[i].frameColor, Colors::DefaultInnerFrameColor, true);
		cellInstances[i]->SetHidden(!critters[i].isDiscovered);
	}
}

void AreaIslandView::ApplyState() {
	// Ends the subscription of the previous state first. Otherwise a picture that arrives late
	// could show the outline of an island that is no longer selected.
	disposables.Dispose();
	const bool locked = islandData.state == IslandState::Locked;
	const bool selected = islandData.state == IslandState::Selected;
	lockedCell->SetActive(locked);
	bannerLockedIcon->SetActive(locked);
	// A locked island shows lockedCell in place of its critters.
	cellsParent->object().SetActive(selected || islandData.state == IslandState::Available);
	selectedText->SetActive(selected);
	island->SetLook(locked ? grayscaleMaterial : defaultMaterial);

	const auto& picture = islandData.islandSpriteProvider;
	const bool outlined = selected && picture;
	// If the picture is already there, the outline appears at once. If not, it stays hidden until
	// the subscription below reports the picture.
	ShowOutline(outlined && picture->binder().value());
	if (outlined) disposables.Add(picture->Bind(this, [this](const Sprite&) { ShowOutline(true); }));
}

// The subscription goes first, so that a late picture can't bring the outline back. The critter
// cells stay visible, and the stored state is not changed.
void AreaIslandView::Unselect() {
	disposables.Dispose();
	ShowOutline(false);
	selectedText->SetActive(false);
}

void AreaIslandView::ShowOutline(bool shown) {
	islandBack->object().SetActive(shown);
	islandBlackOutline->object().SetActive(shown);
}

} // namespace critters
