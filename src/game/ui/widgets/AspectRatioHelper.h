#pragma once

#include "velmora/engine/picture/Canvas.h"
#include "velmora/engine/scene/ReferenceDescriptor.h"

namespace critters {

// On very narrow screens, lets a canvas scale by the width alone. Evaluated once, when the scene is created.
class AspectRatioHelper : public Component {
public:
	static constexpr float MinAspectRatio = 0.462f;

	Ref<Canvas> canvasScaler;

	void List(Members& m) override;
	void OnCreated() override;
};

} // namespace critters
