#pragma once

#include "engine/scene/Component.h"

class Object;

// The part of the campaign screen that shows the battle, with a column of buttons on each side.
class CampaignGameplayView final : public Component {
public:
	Ref<Object> leftSideButtons;
	Ref<Object> rightSideButtons;

	void List(Members& m) override;
};
