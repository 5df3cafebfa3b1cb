#pragma once

#include "velmora/engine/motion/Curve.h"
#include "velmora/engine/scene/Component.h"

namespace critters {

class VatMesh;

// Only Cutout meshes can dissolve.
ENUM(ShaderType, Opaque, Cutout, Transparent);

// Plays a baked vertex animation (VAT, vertex animation texture) on the VatMesh of its object. Frame, tint and
// dissolving follow curves over the progress from 0 to 1. Plays by itself, in frame time.
class VatAnimator : public Component {
public:
	ShaderType shaderType{};
	Curve animationCurve{{0, 0}, {1, 1}}; // the frame, as a fraction of frameCount
	Curve dissolveCurve;
	Gradient colorGradient;
	float animationSpeed = 1;
	float startDelay = 0; // seconds before each pass
	bool loop = false;
	bool resetAnimationOnEnable = false; // if false, it plays only once
	float frameCount = 24;
	float fps = 24;

	bool done() const { return done_; }
	void ResetAnimation();
	void Evaluate(float curveParameter);

	void List(Members& m) override;
	void OnCreated() override;
	void OnEnabled() override;
	void OnStarted() override;
	void OnUpdate() override;

private:
	Ref<VatMesh> mesh;
	double startTime = 0;
	bool done_ = false;
};

} // namespace critters
