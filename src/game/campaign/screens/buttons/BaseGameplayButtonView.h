#pragma once

#include "velmora/engine/math/Geometry.h"
#include "velmora/engine/motion/Tween.h"
#include "velmora/engine/scene/Component.h"

namespace velmora {
class Image;
class Object;
} // namespace velmora

namespace critters {

class ShinyMotionController;
class UiButton;

// A button beside the battle. In its notification state it draws attention by other colours, a badge, a shine and an
// animated icon.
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

// These differ only in their templates.
class DexButtonView final : public BaseGameplayButtonView {};
class FeaturesUnlockButtonView final : public BaseGameplayButtonView {};
class HomeOfferButtonView final : public BaseGameplayButtonView {};
class QuestsButtonView final : public BaseGameplayButtonView {};
class StageLeaderboardButtonView final : public BaseGameplayButtonView {};

} // namespace critters
