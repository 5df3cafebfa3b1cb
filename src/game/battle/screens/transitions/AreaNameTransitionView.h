#pragma once

#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"

class Group;
class Label;

// The banner that names a stage for a moment.
class AreaNameTransitionView final : public Component {
public:
	Ref<Group> canvasGroup;
	Ref<Label> areaNameLabel;
	Ref<Label> difficultyLabel;

	// Below level index 0 the name stands alone. The first difficulty is not named.
	void ShowArea(const std::string& areaNameKey, std::int32_t levelIndex, std::int32_t difficulty);

	void List(Members& m) override;
	void OnCreated() override;
	void OnDestroyed() override { sequence.Kill(); }

private:
	void ShowDifficulty(std::int32_t difficulty);

	Tween sequence;
};
