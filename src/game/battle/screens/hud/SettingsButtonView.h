#pragma once

#include "engine/scene/Component.h"

class Object;
class UiButton;

// The gear in the corner of a battle.
class SettingsButtonView final : public Component {
public:
	Ref<Object> badge;
	Ref<UiButton> button;

	void SetBadgeActive(bool active);

	void List(Members& m) override;
};
