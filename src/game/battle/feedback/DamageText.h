#pragma once

#include "game/battle/fighters/DamageType.h"
#include "game/critters/Traits.h"
#include "velmora/engine/motion/Tween.h"
#include "velmora/engine/picture/WorldSprite.h"
#include "velmora/engine/scene/ReferenceDescriptor.h"

namespace velmora {
class Label;
}

namespace critters {

class IAffinityProvider;
class NewCharacterHandler;

// A floating combat text: the number for damage or healing. Its colours and icon show the type, its size how large the
// value is compared to the fighter's health. Later hits are added to it until MoveDamageText lets it float away; then
// it destroys itself.
class DamageText : public Component {
public:
	Ref<Label> label;
	Ref<WorldSprite> iconRenderer;
	Ref<WorldSprite> glowRenderer;
	Ref<WorldSprite> innerGlowRenderer;
	Ref<WorldSprite> critRenderer;
	Sprite iconShield;
	Sprite iconBurn;
	Sprite iconPoison;
	Sprite iconDoom;
	Sprite iconThorns;
	Sprite iconStrong;
	Sprite iconWeak;

	// target and isAlly describe the fighter that is hit or healed.
	void SetupWithValue(std::int32_t value, Traits skillTraits, const NewCharacterHandler& target,
		const IAffinityProvider& affinityProvider, DamageType type, bool critical, bool isAlly);
	// Lets the number float away. Runs in frame time, independent of the game speed.
	void MoveDamageText(bool isAlly);
	// Adds to the amount. Shows only the digits, without icon and colours.
	void OldDamageText(std::int32_t value);

	void List(Members& m) override;
	void OnCreated() override;

private:
	void ApplyColors(bool isAlly);
	Sprite KindIcon() const;
	Sprite AffinityIcon(Traits skillTraits, Traits targetTraits, const IAffinityProvider& affinityProvider) const;
	std::string Text() const;
	void ApplySize(float factor);

	float originalTextSize = 0;
	Vector3 originalGlowSize;
	Vector3 originalIconSize;
	Vector3 originalCritSize;
	std::int32_t amount = 0;
	bool isCritical = false;
	DamageType damageType{};
	Tween pop;
	Tween moveSequence;
};

} // namespace critters
