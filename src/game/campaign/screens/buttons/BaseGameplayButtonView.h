#pragma once

#include "engine/math/Geometry.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"

class Image;
class Object;
class ShinyMotionController;
class UiButton;

// A button beside the battle. It is calm, or calls for attention with other colours, a badge, a shine and a popping
// icon.
class BaseGameplayButtonView : public Component {
public:
	Ref<Image> icon;
	Ref<Image> frame;
	Ref<Image> inner;
	Ref<Object> badge; // optional
	Ref<UiButton> button;
	Ref<ShinyMotionController> shinyMotionController; // optional

	void SwitchNotifyState(bool visible);
	void SetVisible(bool visible);
	Vector3 iconPosition() const;

	void List(Members& m) override;
	void OnCreated() override { SwitchNotifyState(false); }
	void OnDestroyed() override { popSequence.Kill(); }

private:
	void StartCalling();
	void StopCalling();

	Tween popSequence;
};

// They differ in their templates only.
class DexButtonView final : public BaseGameplayButtonView {};
class FeaturesUnlockButtonView final : public BaseGameplayButtonView {};
class HomeOfferButtonView final : public BaseGameplayButtonView {};
class QuestsButtonView final : public BaseGameplayButtonView {};
class StageLeaderboardButtonView final : public BaseGameplayButtonView {};
