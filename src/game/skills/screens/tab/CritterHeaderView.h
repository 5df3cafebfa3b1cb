#pragma once

#include "game/ui/widgets/UiButton.h"
#include "velmora/engine/motion/Tween.h"
#include "velmora/engine/scene/Component.h"
#include "velmora/engine/scene/Object.h"

namespace velmora {
class Group;
class Label;
} // namespace velmora

namespace critters {

class NewCharacterHandler;
class ShinyMotionController;
class XpView;

// The header of the skills tab: name, power, level and an experience bar, which is also a button.
class CritterHeaderView final : public Component {
public:
	Ref<UiButton> xpContainerButton;

	void UpdateCritterInformation(const NewCharacterHandler& critter);
	void UpdatePower(float powerScore);
	void UpdateXpInformation(std::int64_t xp);
	void SetEvolutionAvailable(bool available);
	void LevelUpAnimation();

	void List(Members& m) override;
	void OnDestroyed() override { flash.Kill(); }

private:
	Ref<Label> characterNameText;
	Ref<Label> characterPowerScoreText;
	Ref<Label> levelText;
	Ref<XpView> xpBarView;
	Ref<ShinyMotionController> shinyMotionController;
	Ref<Group> xpBarOverlay;
	Tween flash;
};

} // namespace critters
