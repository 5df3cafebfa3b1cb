#pragma once

#include "velmora/engine/motion/Tween.h"
#include "velmora/engine/scene/Component.h"

namespace velmora {
class Group;
class Label;
} // namespace velmora

namespace critters {

// The banner that shows a stage's name for a moment.
class AreaNameTransitionView final : public Component {
public:
	Ref<Group> canvasGroup;
	Ref<Label> areaNameLabel;
	Ref<Label> difficultyLabel;

	// A negative levelIndex shows only the name. The first difficulty is not shown.
	void ShowArea(const std::string& areaNameKey, std::int32_t levelIndex, std::int32_t difficulty);

	void List(Members& m) override;
	void OnCreated() override;
	void OnDestroyed() override { sequence.Kill(); }

private:
	void ShowDifficulty(std::int32_t difficulty);

	Tween sequence;
};

} // namespace critters
