#pragma once

#include "velmora/engine/scene/Component.h"

namespace critters {

// The only component in the first scene. Loading this empty scene removes everything from a previous run before the
// next one starts.
class Bootstrapper : public Component {
public:
	void OnCreated() override;
};

} // namespace critters
