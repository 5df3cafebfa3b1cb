#pragma once

#include "game/ui/widgets/UiButton.h"

namespace velmora {
class Label;
}

namespace critters {

// The button that shows and changes the game speed. On a keyboard, the speed changes while S is held down.
class SpeedUpButtonView final : public UiButton {
public:
	Ref<Label> timeScaleText;

	void SetTimeScale(std::int32_t timeScale);
	void SetVisible(bool visible) { SetActive(visible); }

	void List(Members& m) override;
	void OnUpdate() override;
};

} // namespace critters
