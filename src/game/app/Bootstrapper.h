#pragma once

#include "engine/scene/Component.h"

// Stands in the first scene, which holds nothing else: whatever an earlier run of the game has left is gone before the
// next one begins.
class Bootstrapper : public Component {
public:
	void OnCreated() override;
};
