#pragma once

#include "velmora/engine/picture/Group.h"
#include "velmora/engine/picture/Image.h"
#include "velmora/engine/scene/ReferenceDescriptor.h"
#include "velmora/engine/scene/TemplateRef.h"

namespace velmora {
class Camera;
class Label;
} // namespace velmora

namespace critters {

// Base of all health bars: a fill in the colour of the fighter's side, a level label, overlays for burn and poison, and
// a place for status icons.
class HealthBarFrame : public Component {
public:
	Ref<Group> canvasGroup;
	Ref<Image> healthFillArea;
	Sprite fillAreaHalf; // for allies
	Sprite fillAreaFull; // for enemies
	Ref<Image> barImage;
	Ref<Image> destructedHpFill; // the part of the maximum health that was lost in the battle
	Ref<Image> levelTextHolder;
	Ref<Label> levelText;
	Ref<Image> burnImage;
	Ref<Image> poisonImage;
	TemplateRef statPrefab; // a HealthBarIcon
	Ref<Object> statHolder;
	Color allyColor{0.28f, 0.8f, 0.22f, 1};
	Color enemyColor{1, 0.6f, 0.28f, 1};

	void SetVisible(bool visible) { canvasGroup->SetAlpha(visible ? 1 : 0); }

	void List(Members& m) override;

protected:
	static void Show(const Ref<Image>& image, bool show);

	const Color& SideColor(bool isAlly) const { return isAlly ? allyColor : enemyColor; }
	void ApplySide(bool isAlly);
	// Shows the level, which is stored from 0, as a number from 1.
	void WriteLevel(std::uint8_t level);
	// The overlays reach full strength at a fifth of the maximum health.
	void RefreshBurnAndPoison(float burn, float poison, float maxHealth);
	// Moves the bar to the screen position of a point in the world.
	void Follow(const Camera& camera, const Vector3& point, float height);
};

} // namespace critters
