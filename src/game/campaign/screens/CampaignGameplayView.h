#pragma once

#include "engine/scene/Component.h"

class Object;

// The part of the campaign screen in which the battle is seen, with a column of buttons on either side.
class CampaignGameplayView final : public Component {
public:
	Ref<Object> leftSideButtons;
	Ref<Object> rightSideButtons;

	void List(Members& m) override;
};
