#pragma once

#include "engine/picture/Canvas.h"
#include "engine/scene/ReferenceDescriptor.h"

// Lets a canvas follow the width alone where the screen is very narrow. It decides once, when its scene begins.
class AspectRatioHelper : public Component {
public:
	static constexpr float MinAspectRatio = 0.462f;

	Ref<Canvas> canvasScaler;

	void List(Members& m) override;
	void OnCreated() override;
};
