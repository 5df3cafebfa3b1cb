/*
 * Supplies the drawing steps that health bars share: side colours, level text, burn and poison
 * overlays, and placement on the screen. Derived bars decide when each step runs and pass in the
 * values, as no battle state is kept here. Show tolerates a missing image, while the other steps
 * use their references unchecked.
 */
#include "game/battle/feedback/HealthBarFrame.h"

#include "velmora/engine/math/Share.h"
#include "velmora/engine/picture/Camera.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/text/Label.h"
#include "velmora/engine/ui/Rectangle.h"

namespace critters {

namespace {

constexpr float AllyInset = 9;
constexpr float EnemyInset = 3;
constexpr float OverlayFullAt = 0.2f;

} // namespace

void HealthBarFrame::List(Members& m) {
	m("canvasGroup", canvasGroup)("healthFillArea", healthFillArea)("fillAreaHalf", fillAreaHalf);
	m("fillAreaFull", fillAreaFull)("barImage", barImage)("destructedHpFill", destructedHpFill);
	m("levelTextHolder", levelTextHolder)("levelText", levelText)("burnImage", burnImage)("poisonImage", poisonImage);
	m("statPrefab", statPrefab)("statHolder", statHolder)("allyColor", allyColor)("enemyColor", enemyColor);
}

void HealthBarFrame::Show(const Ref<Image>& image, bool show) {
	if (image) image->object().SetActive(show);
}

void HealthBarFrame::ApplySide(bool isAlly) {
	barImage->SetTint(SideColor(isAlly));
	levelTextHolder->SetTint(SideColor(isAlly));
	healthFillArea->SetSprite(isAlly ? fillAreaHalf : fillAreaFull);
	Rectangle& area = *healthFillArea->object().transform().rectangle();
	// Only the left inset depends on the side; the other three are written back unchanged.
	area.SetInsets({isAlly ? AllyInset : EnemyInset, area.lowerInset().y}, area.upperInset());
}

void HealthBarFrame::WriteLevel(std::uint8_t level) { levelText->SetText(std::to_string(level + 1)); }

void HealthBarFrame::RefreshBurnAndPoison(float burn, float poison, float maxHealth) {
	// With a maximum of 1,000, full strength is at 200 points, so 50 burn gives an alpha of 0.25.
	burnImage->SetAlpha(std::clamp(Share(burn, maxHealth * OverlayFullAt), 0.0f, 1.0f));
	poisonImage->SetFillAmount(Share(poison, maxHealth * OverlayFullAt));
}

void HealthBarFrame::Follow(const Camera& camera, const Vector3& point, float height) {
	// The height is added in world units, before the projection to the screen.
	object().transform().SetWorldPosition(camera.ToScreen(point + Vector3{0, height}));
}

} // namespace critters
