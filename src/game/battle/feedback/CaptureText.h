#pragma once

#include "engine/math/Geometry.h"
#include "engine/scene/ReferenceDescriptor.h"

class Graphic;

// Flies the picture of a taming charm to a fixed point, a second after it starts, and then destroys itself.
class CaptureText : public Component {
public:
	Ref<Graphic> captureBall;
	Vector3 finalPosition;

	void List(Members& m) override;
	void OnStarted() override;
};
