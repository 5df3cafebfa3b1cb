#pragma once

#include "engine/picture/Group.h"
#include "engine/picture/Image.h"
#include "engine/scene/ReferenceDescriptor.h"
#include "engine/scene/TemplateRef.h"

class Camera;
class Label;

// The parts and looks that every kind of health bar has: a fill in its side's colour, a level tag, overlays for burn
// and poison, and room for the icons of statuses.
class HealthBarFrame : public Component {
public:
	Ref<Group> canvasGroup;
	Ref<Image> healthFillArea;
	Sprite fillAreaHalf; // for allies
	Sprite fillAreaFull; // for enemies
	Ref<Image> barImage;
	Ref<Image> destructedHpFill; // maximum health lost in battle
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
	// Levels are stored from 0.
	void WriteLevel(std::uint8_t level);
	// Both are at their fullest at a fifth of the maximum health.
	void RefreshBurnAndPoison(float burn, float poison, float maxHealth);
	// Moves it over a point of the world.
	void Follow(const Camera& camera, const Vector3& point, float height);
};
