#pragma once

#include "engine/motion/Tween.h"
#include "engine/picture/WorldSprite.h"
#include "engine/scene/ReferenceDescriptor.h"
#include "game/battle/fighters/DamageType.h"
#include "game/critters/Traits.h"

class IAffinityProvider;
class Label;
class NewCharacterHandler;

// A number that floats up from a fighter. Its colours and icon tell what happened, its size how much of the fighter's
// health that was. Until it is sent off, further values add up on it; when its flight ends, it destroys itself.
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

	// Target and side are those of the critter that is hit or healed.
	void SetupWithValue(std::int32_t value, Traits skillTraits, const NewCharacterHandler& target,
		const IAffinityProvider& affinityProvider, DamageType type, bool critical, bool isAlly);
	// In frame time, whatever the game speed.
	void MoveDamageText(bool isAlly);
	// Adds to the amount and shows it as plain digits.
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
