#pragma once

#include "engine/scene/Component.h"

class Label;
class UiButton;

// A button that names the stage to which it leads. It starts hidden.
class ResumeAdventureButtonView final : public Component {
public:
	Ref<UiButton> button;
	Ref<Label> areaNameText;

	void SetStage(const std::string& areaNameKey, std::int32_t levelIndex);

	void List(Members& m) override;
	void OnCreated() override;
};
