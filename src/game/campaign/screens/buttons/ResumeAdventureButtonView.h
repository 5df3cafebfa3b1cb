#pragma once

#include "velmora/engine/scene/Component.h"

namespace velmora {
class Label;
}

namespace critters {

class UiButton;

// A button that leads to a stage and shows its name. Hidden at first.
class ResumeAdventureButtonView final : public Component {
public:
	Ref<UiButton> button;
	Ref<Label> areaNameText;

	void SetStage(const std::string& areaNameKey, std::int32_t levelIndex);

	void List(Members& m) override;
	void OnCreated() override;
};

} // namespace critters
