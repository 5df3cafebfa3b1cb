/*
 * Fills a portrait with a picture, which may still be loading or be ready, and then sets the marks
 * that both cases share.
 */
#include "game/maps/screens/region/MapIconView.h"

namespace critters {

void MapIconView::List(Members& m) {
	m("iconImage", iconImage)("lockIcon", lockIcon)("hiddenLayer", hiddenLayer)("levelText", levelText);
	m("frame", frame)("bg", bg)("hasLevel", hasLevel)("hasLock", hasLock);
	m("enemyColor", enemyColor)("enemyColorFrame", enemyColorFrame);
}

void MapIconView::Setup(
	std::shared_ptr<IAsyncSpriteProvider> picture, bool isDiscovered, std::int32_t level, bool isEnemy) {
	iconImage->SetProvider(std::move(picture));
	SetupMarks(isDiscovered, level, isEnemy);
}

void MapIconView::Setup(const Sprite& picture, bool isDiscovered, std::int32_t level, bool isEnemy) {
	iconImage->SetSprite(picture);
	SetupMarks(isDiscovered, level, isEnemy);
}

void MapIconView::SetupMarks(bool isDiscovered, std::int32_t level, bool isEnemy) {
	// The flags guard parts that a template may lack: without hasLock the lock icon is never
	// touched.
	if (hasLock) lockIcon->SetActive(false);
	hiddenLayer->SetActive(!isDiscovered);
	if (hasLevel) levelText->SetText(std::to_string(level));
	// Other portraits keep the colours they already have.
	if (!isEnemy) return;
	frame->SetTint(enemyColorFrame);
	bg->SetTint(enemyColor);
}

// Has to come after Setup, which hides the lock icon again.
void MapIconView::SetLocked() {
	if (!hasLock) return;
	iconImage->object().SetActive(false);
	lockIcon->SetActive(true);
}

} // namespace critters
